import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['afar', '@Anna', 0.4],
  ['close by', '@Anna @Ben', 0.6],
])('seen from %s, the village names the homes of %s', async (_, named, zoom) => {
  await openCity({ player: '@anna' });
  const signs: string[] = [];
  const putSign = (_surface: unknown, { text }: { text: string }) => signs.push(text);
  vi.doMock('../../../map/labels/labels.ts', () => ({ drawLabel: putSign }));
  const { VIL } = await import('./state.ts');
  const { drawNames } = await import('./names.ts');
  const homes = [
    { id: 1, owner: '@Anna', mine: true },
    { id: 2, owner: '@Ben', mine: false },
  ];
  Object.assign(VIL, { d: homes });
  drawNames({} as never, { zoom } as never);
  expect(signs.filter((text) => text.startsWith('@')).join(' ')).toBe(named);
});
