namespace Quarnel;

// Optional services that map travel calls. Implementers register with World.SetService.
