import { expect, test } from 'vitest';
import { CATALOGUE } from '../../../../art/catalogue.ts';
import { CARS } from '../../../../records/houses/house-design.ts';
import { PIECES } from '../../../../records/houses/pieces.ts';
import { SPR } from '../../../map/pictures/sprites.ts';
import { pictureOf } from '../drawing/things.ts';
import { nameOf } from './house.ts';
import { RECIPES } from './recipes.ts';

test('every piece is made by the recipe of its picture on the map', () => {
  const recipes = new Map(CATALOGUE.flatMap(({ recipe, views }) => views.map(({ code }) => [code, recipe])));
  for (const code of recipes.keys()) SPR.m.set(code, {} as never);
  const codes = PIECES.filter(({ kind }) => kind === 'garden' || kind === 'furn').map(({ code }) => code);
  const items = [
    ...codes.map((code) => [0, 0, code, 2] as [number, number, string, number]),
    ...CARS.map((car) => [0, 0, 'g_car', 2, car] as [number, number, string, number, string]),
  ];
  const pictured = items.map((item) => [nameOf(item), recipes.get(pictureOf(item) ?? '')]);
  expect(pictured).toEqual(items.map((item) => [nameOf(item), RECIPES.get(nameOf(item))?.path]));
});
