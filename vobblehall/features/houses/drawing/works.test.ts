import { expect, test, vi } from 'vitest';
import type { Surface } from '../../../map/shapes/paint.ts';
import { addWorks, drawOnWall, drawStandingWork } from './works.ts';

test('a wide picture keeps its shape on a wall and on an easel', () => {
  vi.stubGlobal(
    'Image',
    class {
      complete = true;
      naturalWidth = 300;
      naturalHeight = 100;
    },
  );
  addWorks({ 7: '/picture' });
  const drawImage = vi.fn();
  const surface = new Proxy({ drawImage } as unknown as Surface, {
    get: (target, name) => (name === 'drawImage' ? target.drawImage : () => {}),
    set: () => true,
  });
  drawOnWall(surface, 7, (share, up) => [share, 1 - up]);
  drawStandingWork(surface, [0, 0, 'art', 0, 7], 0, 0);
  const shapes = drawImage.mock.calls.map(([, , , width, height]) => width / height);
  expect(shapes).toEqual([expect.closeTo(3), expect.closeTo(3)]);
});
