import { expect, test } from 'vitest';
import { corners, type Task, tasks } from '../../../../backend/content/town/tasks.ts';
import type { ZezoTask } from '../../../../records/money/tasks.ts';
import { isCanal, isRail, isRoad } from '../../../../records/plots.ts';
import { earnAlong, earnPath } from './route.ts';

test('every ride keeps to the streets, from its first corner to its last', () => {
  const rides: Task[] = tasks.filter((task: Task) => task.to);
  const offStreet = rides.filter(({ from, to = from }) => {
    const [a, b] = [corners[from], corners[to]];
    const path = earnPath({ ax: a.x, ay: a.y, bx: b.x, by: b.y } as ZezoTask);
    const drive = Array.from({ length: 1001 }, (_, step) => earnAlong(path, step / 1000));
    const isOnStreet = drive.every(({ x, y }) => {
      const plot = [Math.round(x), Math.round(y)] as const;
      return isRoad(...plot) && !isCanal(...plot) && !isRail(...plot);
    });
    return !isOnStreet || drive[0]?.x !== a.x || drive[1000]?.x !== b.x || drive[1000]?.y !== b.y;
  });
  expect(offStreet).toEqual([]);
});
