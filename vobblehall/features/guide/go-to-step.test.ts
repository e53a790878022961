import { expect, test } from 'vitest';
import { anna, openCity, plot } from '../../map/sync/city-for-tests.ts';

test("finishing a step of the story doesn't change a newly selected plot", async () => {
  const story = { chapter: { steps: [{ event: 'likeCity', done: false }] } };
  const { ZEZO, zezoLoad } = await openCity({ player: '@Anna', answers: { empire_me: { ...anna, story } } });
  const { doStep } = await import('./go-to-step.ts');
  await zezoLoad();
  ZEZO.sel = plot(1, 1);
  await doStep('likeCity', async () => {
    ZEZO.sel = plot(2, 2);
    return true;
  });
  expect(ZEZO.sel).toMatchObject({ x: 2, y: 2 });
});

test("the step to like a city leads to the closest neighbour's best building", async () => {
  const neighbour = (x: number, item: string) => ({ ...plot(x, 10, item), handle: '@ben' });
  const empire_items = [
    { code: 'tree', cost: 50 },
    { code: 'house', cost: 5000 },
  ];
  const empire_map = [plot(10, 10, 'house'), neighbour(11, 'tree'), neighbour(12, 'house')];
  const answers = { empire_items, empire_map };
  const { ZEZO, zezoLoad, panel } = await openCity({ player: '@Anna', answers });
  Object.assign(panel, { querySelector: () => null });
  const { goToStep } = await import('./go-to-step.ts');
  await zezoLoad();
  goToStep('hall', 'likeCity');
  expect(ZEZO.sel).toEqual({ x: 12, y: 10 });
});
