import { isLand, isRoad, maybePlaza, zoneXY } from '../records/plots.ts';
import type { openGame } from './game.ts';
import type { Point } from './on-the-map.ts';

/**
 * Opens a player's first shop beside a street, where land is cheapest, and collects its first rent.
 * Players without earnings can't give anything away.
 */
export async function openFirstShop(game: ReturnType<typeof openGame>, token: string): Promise<Point> {
  const map: Point[] = await (await fetch(`${game.address}/rest/v1/empire_map?select=x,y`)).json();
  const used = new Set(map.map(({ x, y }) => `${x},${y}`));
  const plots = Array.from({ length: 6400 }, (_, index) => ({ x: index % 80, y: Math.floor(index / 80) }));
  const plot = plots.find(
    ({ x, y }) =>
      isLand(x, y) &&
      isRoad(x - 1, y) &&
      !maybePlaza(x, y) &&
      !used.has(`${x},${y}`) &&
      zoneXY(x, y) === 'industrial',
  );
  if (!plot) throw new Error('All industrial land is taken.');
  const act = (action: string, more = {}) =>
    game.ask(`/rest/v1/rpc/${action}`, { p_x: plot.x, p_y: plot.y, ...more }, token);
  await act('empire_buy_land');
  await act('empire_build', { p_item: 'lemonade' });
  await act('empire_collect');
  return plot;
}
