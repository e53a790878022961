import { expect, test, vi } from 'vitest';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { drawCard } from './card.ts';

vi.mock('../../../../core/language/language.ts', () => ({
  zezoT: (text: string) => ({ Rare: 'Raro' })[text],
}));

test('a card shows its rarity in the language of its maker', () => {
  vi.stubGlobal(
    'Path2D',
    class {
      roundRect() {}
    },
  );
  const written: string[] = [];
  const surface = new Proxy({} as Record<string, unknown>, {
    get: (target, name: string) => {
      if (name === 'fillText') return (text: string) => written.push(text);
      return target[name] ?? (() => ({ width: 10, addColorStop() {} }));
    },
  });
  drawCard(surface as never as Surface, { title: 'Golden Bull', sub: 'A bull', stars: 3, rar: 'RARE' });
  expect(written).toContain('KORL ZEZO · RARO');
});
