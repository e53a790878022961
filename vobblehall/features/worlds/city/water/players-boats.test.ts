import { expect, test } from 'vitest';
import type { TrafficRow } from '../../../../../records/city.ts';
import { storeSignIn } from '../../../../core/player.ts';
import { shoreX } from '../../../../map/ground/shore.ts';
import { ZEZO } from '../../../../map/state.ts';
import { cityLoaded } from '../../../../map/sync/loading.ts';
import { install } from '../districts/players-jets.ts';
import { offTheBeach, ROUND_LENGTH } from './coast.ts';
import { assignBerths } from './players-boats.ts';

const row = (handle: string, model: string, kind: TrafficRow['kind'] = 'boat'): TrafficRow => ({
  handle,
  model,
  kind,
  skin: null,
  x: null,
  y: null,
});

test("shows as many of thousands of boats and jets as fit, including the player's own", () => {
  install();
  storeSignIn({ handle: '@me' } as Parameters<typeof storeSignIn>[0]);
  const owners = [...Array.from({ length: 3000 }, (_, index) => `@p${index}`), '@Me'];
  const yachts = owners.map((owner) => row(owner, 'yacht'));
  expect(assignBerths(yachts, []).map(({ who }) => who)).toEqual(['@Me', ...owners.slice(0, 59)]);
  cityLoaded(owners.map((owner) => row(owner, 'dart', 'jet')));
  expect(ZEZO.jets?.map(({ who }) => who)).toEqual(['@Me', ...owners.slice(0, 15)]);
});

test('boats keep their berths when others are sold and bought', () => {
  const berths = (boats: ReturnType<typeof assignBerths>) =>
    Object.fromEntries(boats.map(({ who, model, berth }) => [`${who}'s ${model}`, berth]));
  const before = assignBerths(
    [row('@ann', 'yacht'), row('@bob', 'yacht'), row('@bob', 'suv', 'car'), row('@cyd', 'kayak', 'water')],
    [],
  );
  expect(berths(before)).toEqual({ "@ann's yacht": 0, "@bob's yacht": 1, "@cyd's kayak": 0 });
  const after = assignBerths([row('@dan', 'speedboat'), row('@eve', 'yacht'), row('@bob', 'yacht')], before);
  expect(berths(after)).toEqual({ "@dan's speedboat": 0, "@eve's yacht": 0, "@bob's yacht": 1 });
});

test('small craft circle off the beach without jumps, and never touch land', () => {
  const places = Array.from({ length: 400 }, (_, step) =>
    offTheBeach(0.45, 1, 0, (step * ROUND_LENGTH) / 400),
  );
  for (const [step, { x, y }] of places.entries()) {
    const next = places[(step + 1) % places.length] ?? { x, y };
    expect(Math.hypot(next.x - x, next.y - y)).toBeLessThan(0.13);
    expect(x).toBeGreaterThan(shoreX(y) + 0.2);
  }
});
