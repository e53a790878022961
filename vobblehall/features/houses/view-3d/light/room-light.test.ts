/*
 * Checks that `RoomLight` keeps no light from the house it showed before, by showing two storeys
 * and then one with the same object.
 */
import { expect, test } from 'vitest';
import { addRoom } from '../../builder/editing/walls.ts';
import { storeysAt } from '../storeys.ts';
import { RoomLight } from './room-light.ts';

test('the lamps of a house go out when the next one is shown', () => {
  const light = new RoomLight();
  const room = addRoom({}, 0, [2, 2], [4, 4], 'f_wood') as object;
  const lit = (design: object) => {
    light.show(storeysAt(design).map((storey) => ({ storey, standing: [] })));
    const data = light.texture.image.data as Uint8Array;
    // The texture holds four equal layers, one for each storey. The first two suffice here.
    const storeys = [0, 1].map((index) =>
      data.subarray((index * data.length) / 4, ((index + 1) * data.length) / 4),
    );
    return storeys.map((storey) => storey.some(Boolean));
  };
  expect(lit({ ...room, l2: room })).toEqual([true, true]);
  expect(lit(room)).toEqual([true, false]);
});
