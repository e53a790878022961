import { expect, test } from 'vitest';
import { type Flight, flightsAt } from './flight-plan.ts';

test('planes land, taxi to a gate and take off, without jumps or collisions', () => {
  let before = flightsAt(0);
  let closest = Number.POSITIVE_INFINITY;
  const away = (one: Flight, other: Flight) => Math.hypot(one.x - other.x, one.y - other.y);
  for (let tenth = 1; tenth < 2400; tenth++) {
    const flights = flightsAt(tenth / 10);
    for (const flight of flights) {
      const distance = Math.min(...before.map((last) => away(flight, last)));
      if (flight.presence > 0.1) expect([tenth, distance < 0.6]).toEqual([tenth, true]);
      for (const other of flights) if (other !== flight) closest = Math.min(closest, away(flight, other));
    }
    before = flights;
  }
  expect(closest).toBeGreaterThan(1.2);
  expect(flightsAt(128).map(({ text }) => text)).toContain('QX-1 → Zare Vurez');
  expect(flightsAt(150).map(({ text }) => text)).toContain('QX-2 ← Zare Vurez');
});
