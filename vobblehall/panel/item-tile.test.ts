import { expect, test, vi } from 'vitest';

let followsLater = (_isFinal: boolean) => {};
vi.mock('../map/pictures/sprite-drawing.ts', () => ({
  sprIcon(_surface: unknown, _code: string, _most: number, drawn: typeof followsLater) {
    followsLater = drawn;
    return false;
  },
}));
vi.mock('../map/shapes/items.ts', () => ({ iconItem() {} }));

test("a late, empty picture doesn't replace a newer one", async () => {
  const ready: ((picture: string) => void)[] = [];
  const canvas = {
    getContext: () => ({ setTransform() {} }),
    toBlob: (done: (typeof ready)[number]) => ready.push(done),
  };
  const icon = { isConnected: true, src: '' };
  vi.stubGlobal('document', { createElement: (name: string) => (name === 'img' ? icon : canvas) });
  const frame = new Promise((next) => vi.stubGlobal('requestAnimationFrame', next));
  vi.spyOn(URL, 'createObjectURL').mockImplementation(String);
  const { itemIcon } = await import('./item-tile.ts');
  itemIcon('armchair');
  const paint = (await frame) as () => void;
  paint();
  followsLater(true);
  const [empty, later] = ready;
  later?.('an armchair');
  empty?.('nothing');
  expect(icon.src).toBe('an armchair');
});
