import { expect, test } from 'vitest';
import type { TrafficRow } from '../../../../../records/city.ts';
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
  expect(berths(after)).toEqual({ "@dan's megayacht": 0, "@eve's yacht": 2, "@bob's yacht": 1 });
});
