import { expect, test } from 'vitest';
import { anna, openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['a newcomer', 0, 'once your shops have earned'],
  ['a player with rent', 1_000_000, 'You can give @Ben nothing for now.'],
])('%s reads why no gift can be sent', async (_, earned, message) => {
  const { zezoLoad } = await openCity({ player: '@anna', answers: { empire_me: { ...anna, earned } } });
  const texts: string[] = [];
  const createElement = () => ({
    append() {},
    set textContent(text: string) {
      texts.push(text);
    },
  });
  Object.assign(document, { createElement });
  await zezoLoad(true);
  const { v7Gifts } = await import('./gifts.ts');
  v7Gifts(document.createElement('div'), '@Ben', false, { most: 0 });
  expect(texts.join()).toContain(message);
});
