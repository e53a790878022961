import type { Foods } from '../../../records/leisure/food.ts';
import { farm } from './farm.ts';
import { foods } from './foods.ts';

interface Recipe {
  code: string;
  needs: Foods;
}

export const recipes: Recipe[] = [
  ...foods.flatMap(({ code, recipe }) => (recipe ? [{ code, needs: recipe }] : [])),
  ...farm.flatMap((worker) =>
    worker.kind === 'animal'
      ? [{ code: worker.product, needs: worker.feed }]
      : Object.entries(worker.recipes).map(([code, { in: needs }]) => ({ code, needs })),
  ),
].filter(({ needs }) => Object.keys(needs).length);
