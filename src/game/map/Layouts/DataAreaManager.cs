/*
 * Reads single cells of the area table as text. A caller passes a column name and an area name;
 * GetValue fetches the area's row through MapTables and returns that cell, and GetWaitPerNumValue
 * is the same lookup with the column fixed. This class keeps no state of its own between calls.
 * The nested classes hold only string constants, column names in the first and area names in the
 * other two, and the compiler cannot check them against the table.
 */
namespace Quarnel;

/// <summary>Looks up areas of the current map in the table "SceneArea", by column and area name.</summary>
public static class DataAreaManager
{
    public const string File_Name = "SceneArea";

    /// <summary>
    /// An unknown area gives an empty string instead of null or an exception, so a caller that
    /// needs a number must allow for empty text before it parses the result.
    /// </summary>
    public static string GetValue(string prop, string id) =>
        MapTables.Area(id) is { } area ? area.GetValue(prop) : "";

    /// <summary>The capacity of an area's queue.</summary>
    public static string GetWaitPerNumValue(string id) => GetValue(Property.wait_per_num, id);

    /// <summary>Columns of the table.</summary>
    public static class Property
    {
        /// <summary>
        /// Each value is the constant's own name, so renaming a constant also changes the column it
        /// asks for. Rename one only together with the table's column.
        /// </summary>
        public const string
            id = nameof(id), icon_name = nameof(icon_name), area_id = nameof(area_id), icon = nameof(icon),
            scene_id = nameof(scene_id), area_type = nameof(area_type), open_type = nameof(open_type),
            area_price = nameof(area_price), consume = nameof(consume), staff_name = nameof(staff_name),
            staff_num = nameof(staff_num), staff_max = nameof(staff_max), customer_num = nameof(customer_num),
            wait_per_num = nameof(wait_per_num), wait_time = nameof(wait_time), stay_time = nameof(stay_time),
            handle_time = nameof(handle_time);
    }

    /// <summary>Area names of all maps. The game does not use it.</summary>
    public static class RegionId
    {
        /// <summary>
        /// The values repeat the constants' names with one exception: oxygen_room stands for the
        /// text "power_area", the same text as NewRegionId.power_area. Turning it into a nameof
        /// would change the area it selects.
        /// </summary>
        public const string
            born_area = nameof(born_area), leave_area = nameof(leave_area), chip_room = nameof(chip_room),
            service_table = nameof(service_table), bbq = nameof(bbq), swimming_pool = nameof(swimming_pool),
            restaurant = nameof(restaurant), bar = nameof(bar), game_area = nameof(game_area), guest_room = nameof(guest_room),
            parking_area = nameof(parking_area), slot_machine = nameof(slot_machine), pull_machine = nameof(pull_machine),
            texas_poker = nameof(texas_poker), black_jack = nameof(black_jack), baccarat = nameof(baccarat),
            roulette = nameof(roulette), nroom = nameof(nroom), viproom = nameof(viproom), oxygen_room = "power_area",
            lift_area = nameof(lift_area), stairs = nameof(stairs), street_area = nameof(street_area),
            vipcar_area = nameof(vipcar_area), bus_area = nameof(bus_area), sponsor_car = nameof(sponsor_car),
            manager_area = nameof(manager_area), beach = nameof(beach), ship_area = nameof(ship_area),
            racecourse = nameof(racecourse), hot_spring = nameof(hot_spring), ski_resort = nameof(ski_resort),
            shuttle_time = nameof(shuttle_time), future_race = nameof(future_race), other = nameof(other),
            secret_room = nameof(secret_room), dance_hall = nameof(dance_hall), haunted_house = nameof(haunted_house),
            altar_area = nameof(altar_area);
    }

    /// <summary>Area names of the hotel.</summary>
    public static class NewRegionId
    {
        /// <summary>
        /// Names that also occur in RegionId, such as restaurant, bar and ski_resort, have equal
        /// text there, so either constant finds the same area. A number at the end is part of the
        /// name: room_1 and room_2 are separate areas.
        /// </summary>
        public const string
            born_area = nameof(born_area), leave_area = nameof(leave_area), stairs = nameof(stairs),
            lift_area = nameof(lift_area), taxi_area = nameof(taxi_area), vipcar_area = nameof(vipcar_area),
            sponsor_car = nameof(sponsor_car), storehouse = nameof(storehouse), manager_area = nameof(manager_area),
            power_area = nameof(power_area), parking_area = nameof(parking_area), front_desk = nameof(front_desk),
            rest_area = nameof(rest_area), restaurant = nameof(restaurant), bar = nameof(bar),
            local_store = nameof(local_store), room_1 = nameof(room_1), room_2 = nameof(room_2),
            double_room_1 = nameof(double_room_1), double_room_2 = nameof(double_room_2),
            double_room_3 = nameof(double_room_3), triple_room_1 = nameof(triple_room_1),
            triple_room_2 = nameof(triple_room_2), triple_room_3 = nameof(triple_room_3),
            triple_room_4 = nameof(triple_room_4), ski_resort = nameof(ski_resort);
    }
}
