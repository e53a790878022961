import { expect, test } from 'vitest';
import type { TrafficRow } from '../../../../../records/city.ts';
import { shoreX } from '../../../../map/ground/shore.ts';
import { offTheBeach, ROUND } from './coast.ts';
import { moor } from './players-boats.ts';

test('boats keep their berths when others are sold and bought', () => {
  const row = (handle: string, model: string, kind: TrafficRow['kind'] = 'boat'): TrafficRow => ({
    handle,
    model,
    kind,
    skin: null,
    x: null,
    y: null,
  });
  const berths = (boats: ReturnType<typeof moor>) =>
    Object.fromEntries(boats.map(({ who, model, berth }) => [`${who}'s ${model}`, berth]));
  const before = moor(
    [row('@ann', 'yacht'), row('@bob', 'yacht'), row('@bob', 'suv', 'car'), row('@cyd', 'kayak', 'water')],
    [],
  );
  expect(berths(before)).toEqual({ "@ann's yacht": 0, "@bob's yacht": 1, "@cyd's kayak": 0 });
  const after = moor([row('@dan', 'megayacht'), row('@eve', 'yacht'), row('@bob', 'yacht')], before);
  expect(berths(after)).toEqual({ "@dan's megayacht": 0, "@eve's yacht": 0, "@bob's yacht": 1 });
});

test('small craft go round and round off the beach without a jump, and never ashore', () => {
  const places = Array.from({ length: 400 }, (_, step) => offTheBeach(0.45, 1, 0, (step * ROUND) / 400));
  for (const [step, { x, y }] of places.entries()) {
    const next = places[(step + 1) % places.length] ?? { x, y };
    expect(Math.hypot(next.x - x, next.y - y)).toBeLessThan(0.13);
    expect(x).toBeGreaterThan(shoreX(y) + 0.2);
  }
});
