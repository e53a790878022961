import { expect, test } from 'vitest';
import { cornerAt, districtAt, GRID, layOut } from './layout.ts';
import { buildingAt } from './scene.ts';

const still = { zm: 1, px: 0, py: 0 };
const screens = [
  { width: 1280, height: 800 },
  { width: 360, height: 640 },
];

test.each(screens)(
  'every plot of a district is found where it lies, also on a moved map of $width px',
  (screen) => {
    for (const look of [still, { zm: 2.5, px: 130, py: -70 }]) {
      const lay = layOut(screen, 60, look);
      const at = (x: number, y: number) => {
        const [left, top] = cornerAt(x + 0.5, y + 0.5);
        return districtAt(lay, lay.ox + left * lay.z, lay.oy + top * lay.z);
      };
      expect([at(1, 1), at(6, 6), at(10, 5), at(15, 15)]).toEqual([1, 6, 7, 16]);
      const streets = [0, 4, 8, 12, 16].flatMap((line) => [at(line, 5), at(5, line)]);
      expect(new Set([...streets, at(-1, 3), at(3, GRID)])).toEqual(new Set([0]));
    }
  },
);

test('a name can be tapped where it hangs over another district', () => {
  const lay = layOut({ width: 1280, height: 800 }, 60, still);
  const name = { id: 9, left: 600, top: 390, width: 80, height: 32 };
  expect(districtAt({ ...lay, names: [name] }, 640, 400)).toBe(9);
  expect(districtAt(lay, 640, 400)).not.toBe(9);
  expect(districtAt(undefined, 640, 400)).toBe(0);
});

test('districts are built by their themes, and wide landmarks stand alone in the middle of theirs', () => {
  expect([buildingAt(1, 0, 0)?.code, buildingAt(1, 2, 0)?.code]).toEqual(['hotel', 'bank']);
  const plots = Array.from(
    { length: 9 },
    (_, index) => buildingAt(6, index % 3, Math.floor(index / 3))?.code,
  );
  expect(plots.filter(Boolean)).toEqual(['tradecenter']);
  expect(plots[4]).toBe('tradecenter');
});
