import { expect, test } from 'vitest';
import { anna, openCity, plot } from '../../map/sync/city-for-tests.ts';

test('whoever has turned to another plot while a step of the story was being done stays there', async () => {
  const story = { chapter: { steps: [{ event: 'likeCity', done: false }] } };
  const { ZEZO, zezoLoad } = await openCity({ player: '@Anna', answers: { empire_me: { ...anna, story } } });
  const { doStep } = await import('./lead.ts');
  await zezoLoad();
  ZEZO.sel = plot(1, 1);
  await doStep('likeCity', async () => {
    ZEZO.sel = plot(2, 2);
    return true;
  });
  expect(ZEZO.sel).toMatchObject({ x: 2, y: 2 });
});
