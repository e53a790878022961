import { expect, test, vi } from 'vitest';
import { lightStreets } from './ground.ts';

vi.mock('../../../../map/light/glow.ts', () => ({
  glowImg: () => null,
  shine: (surface: number[][], _light: null, _strength: number, ...place: number[]) => surface.push(place),
}));

test('each chunk of the ground includes the light of lamps outside of it', () => {
  const lights = (left: number, top: number, size: number) => {
    const found: number[][] = [];
    lightStreets(found as never, { left, top, right: left + size, bottom: top + size } as never);
    return found.map(String);
  };
  const all = lights(-1e5, -1e5, 2e5);
  expect(all.length).toBeGreaterThan(0);
  const [firstX = 0, firstY = 0] = all[0]?.split(',').map(Number) ?? [];
  for (let left = firstX - 400; left < firstX + 400; left += 50)
    for (let top = firstY - 200; top < firstY + 400; top += 50) {
      const reaching = all.filter((light) => {
        const [x = 0, y = 0, width = 0, height = 0] = light.split(',').map(Number);
        return Math.abs(x - left - 50) < width / 2 + 50 && Math.abs(y - top - 50) < height / 2 + 50;
      });
      expect(lights(left, top, 100)).toEqual(expect.arrayContaining(reaching));
    }
});
