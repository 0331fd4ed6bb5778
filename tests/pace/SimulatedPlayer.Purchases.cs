/*
 * Decides what the player spends cash on. Buy gathers every offer from Choices, lets the habits
 * pick one with the current task in mind, takes the price and runs the action stored in the
 * choice. Upgrades and hires take effect at once, whereas a new area joins the venue unbuilt, and
 * Finish completes it when its time has come. Upgrade and Finish both end in CountStars, which
 * keeps the venue's stars in step with its prosperity.
 */
using Quarnel.Rules;

namespace Quarnel.Pace;

sealed partial class SimulatedPlayer
{
    const int MallSeconds = 14400;

    readonly Dictionary<int, int> mall = [];

    /// <summary>Buys one thing, or saves. What the current task asks for comes first.</summary>
    bool Buy(SimulatedMap venue)
    {
        var goal = CurrentTask(venue) is { } task ? Target(task) : default;
        // The list is complete before the cash is read, so whatever FindInMall spent while areas
        // were listed is already missing from it.
        var choice = habits.Choose([.. Choices(venue)], goal, venue.Cash, CashPerSecond(venue));
        // A choice that needs more electricity than is free gives way to the supply upgrade with
        // the smallest payback, or to null if there is none. The floor of 0 still lets choices
        // through that need no electricity when use exceeds supply.
        if (choice?.Electricity > Math.Max(0, economy.ElectricitySupply(venue.Areas) - economy.ElectricityUse(venue.Areas)))
            choice = Electricity(venue).MinBy(choice => choice.Payback);
        // Too little cash means saving: nothing cheaper is tried in this step.
        if (choice == null || choice.Price > venue.Cash) return false;
        venue.Cash -= choice.Price;
        choice.Buy();
        return true;
    }

    IEnumerable<Choice> Choices(SimulatedMap venue)
    {
        // Until the hotel opens, only the production area can be improved, and nobody is hired.
        var built = venue.Areas.Where(area => area.IsBuilt && (venue.HotelIsOpen || area == venue.Production)).ToList();
        var upgrades = built.SelectMany(area => area == venue.Production ? DiningRoom(venue, area) : Upgrades(venue, area));
        if (!venue.HotelIsOpen) return upgrades;
        var hires = built.Where(area => area.Staff.Count < habits.StaffWanted(area.Rules.Int("staff_max")));
        return [.. upgrades, .. NewAreas(venue), .. hires.Select(area => Hire(venue, area))];
    }

    IEnumerable<Choice> Upgrades(SimulatedMap venue, SimulatedArea area)
    {
        foreach (var facility in area.OwnedFacilities)
        {
            var next = economy.Facilities.At(facility.Item, facility.Level + 1);
            if (next is not { CostsDiamonds: false, Price: > 0 }) continue;
            var last = economy.Facilities.At(facility.Item, facility.Level);
            // The goal uses the kinds that Progress measures: a first level adds to the number of
            // owned facilities (2), a later one raises the highest level (1). Electricity is just
            // the increase, so going from 30 to 45 needs 15.
            yield return new([(facility.Level == 0 ? 2 : 1, facility.Item)], economy.UpgradePrice(area, next, this),
                GainOfNextLevel(venue, area, facility), next.Consume - (last?.Consume ?? 0), () => Upgrade(venue, facility));
        }
    }

    /// <summary>The facilities of a production area rise only together, and regardless of the free electricity.</summary>
    IEnumerable<Choice> DiningRoom(SimulatedMap venue, SimulatedArea area)
    {
        // The first facility's level stands for the whole area, which holds because the owned ones
        // rise together.
        var next = tables.Row("RecipeProductLevel", "scene", venue.Map, "lv", area.OwnedFacilities[0].Level);
        if (next == null) yield break;
        var facilities = area.OwnedFacilities.Where(facility => facility.Level > 0).ToArray();
        var gain = facilities.Sum(facility => GainOfNextLevel(venue, area, facility));
        yield return new([.. facilities.Select(facility => (1, facility.Item))], next.Number("price"), gain, 0, () =>
        {
            Upgrade(venue, facilities);
            Gain(next.Int("exp"));
        });
    }

    double GainOfNextLevel(SimulatedMap venue, SimulatedArea area, SimulatedFacility facility) =>
        Choice.GainOfNextLevel(economy, new(facility.Item, facility.Level), Guests(venue, area));

    /// <summary>
    /// Gain is additional supply here, not cash, so these choices can be ranked only among
    /// themselves.
    /// </summary>
    IEnumerable<Choice> Electricity(SimulatedMap venue) =>
        from facility in venue.Areas.SelectMany(area => area.OwnedFacilities)
        let next = economy.Facilities.At(facility.Item, facility.Level + 1)
        where next is { Kind: FacilityProfit.Electricity }
        let now = economy.Facilities.At(facility.Item, facility.Level)?.Profit ?? 0
        select new Choice([(1, facility.Item)], next.Price, next.Profit - now, 0, () => Upgrade(venue, facility));

    IEnumerable<Choice> NewAreas(SimulatedMap venue)
    {
        // Areas under construction are in this list too, which keeps them from being offered
        // twice.
        var held = venue.Areas.Select(area => area.AreaId).ToHashSet();
        foreach (var row in tables.Rows("SceneArea", "scene_id", venue.Map).Where(row => !held.Contains(int.Parse(row.id))))
        {
            var area = SimulatedArea.AsOpened(tables, row.Int("id"));
            var price = economy.BuildPrice(area.AreaId, this);
            var needs = area.Rules.Pairs("need_material_list", "need_count_list").ToList();
            // Listing can already buy: FindInMall spends cash and adds material even if the area
            // is not chosen afterwards. Any stops at the first material that stays short.
            if (needs.Any(need => materials.GetValueOrDefault(need.Id) < need.Count && !FindInMall(venue, need.Id, need.Count)))
            {
                if (price < venue.Cash) PaceLog.NoteMissingMaterials(venue.Map, area.Name, now);
                continue;
            }
            var gain = Choice.GainOfNewArea(economy, area, this);
            yield return new([(3, area.AreaId)], price, gain, economy.ElectricityUse(area), () =>
            {
                // Materials are used up when building starts, and the finishing time counts from
                // the purchase, not from the listing.
                foreach (var (material, count) in needs) AddMaterial(material, -count);
                var readyAt = now + economy.BuildSeconds(area.AreaId, venue.Staff, this);
                venue.Areas.Add(SimulatedArea.AsOpened(tables, area.AreaId, readyAt));
            });
        }
    }

    /// <summary>The mall changes its offers every four hours and has the wanted material half of the time.</summary>
    bool FindInMall(SimulatedMap venue, int material, int count)
    {
        var offer = tables.Rows("SceneStore", "material", material).FirstOrDefault(row => row.Int("gold") > 0);
        var hasLooked = mall.GetValueOrDefault(material) == (int)(now / MallSeconds);
        if (hasLooked || offer == null || offer.Int("gold") > venue.Cash / 5) return false;
        // The number of the four-hour window is stored, for example 36000 / 14400 = 2, so each
        // material gets one try per window. An offer above a fifth of the cash returns earlier and
        // does not use up the try.
        mall[material] = (int)(now / MallSeconds);
        if (random.Next(2) == 0) return false;
        venue.Cash -= offer.Int("gold");
        AddMaterial(material, offer.Int("count"));
        // A purchase may still fall short: holding 2 of 5 and buying 2 gives false, but the 4 are
        // kept for a later window.
        return materials[material] >= count;
    }

    Choice Hire(SimulatedMap venue, SimulatedArea area)
    {
        var gain = Choice.GainOfNextHire(economy, area, this,
            staff => habits.GuestsPerMinute(isKitchen: area == venue.Production, staff, area.Rules.Int("staff_max")));
        // The production area starts with one worker whom nobody paid for, so its first hire is
        // the second person.
        var price = area.Staff.Count == (area == venue.Production ? 1 : 0)
            ? tables.Cost(CostRow.FirstHirePrice)
            : tables.Row("SceneAreaStaffSpecies", area.Rules.Int("staff_id")).Int("employ_price");
        return new([(4, Counter.Hires)], price, gain, 0, () =>
        {
            area.Staff.Add(SimulatedArea.NoTraits);
            venue.Count(Counter.Hires);
        });
    }

    void Upgrade(SimulatedMap venue, params SimulatedFacility[] facilities)
    {
        foreach (var facility in facilities) facility.Level++;
        // One purchase counts once, even when it raises several facilities.
        venue.Count(Counter.Upgrades);
        CountStars(venue);
    }

    void Finish(SimulatedMap venue, SimulatedArea area)
    {
        area.IsBuilt = true;
        venue.Count(Counter.AreasBuilt);
        PaceLog.Note($"{venue.Map} {area.Name}", now, played);
        CountStars(venue);
    }

    void CountStars(SimulatedMap venue)
    {
        // Stars only rise, and each one passed gets its own milestone: from 1 to 3 notes 2 and 3.
        var stars = economy.Stars(venue.Map, economy.Prosperity(venue.Areas));
        while (venue.Stars < stars) PaceLog.Note($"{venue.Map} star {++venue.Stars}", now, played);
    }
}
