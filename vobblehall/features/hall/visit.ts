import { ISLAND } from '../../../records/plots.ts';
import { toast } from '../../core/message.ts';
import { ZEZO } from '../../map/state.ts';
import { waitForCity } from '../../panel/where-pressed.ts';
import { homeOf } from '../land/homes.ts';
import { showPlot } from '../land/show-plot.ts';

/** Plots. Buildings further from the home don't count when the map is centred. */
const MAX_DISTANCE = 6;

/** Selects a player's best building on the main map, and centres the map on their plots around it. */
export async function v3Visit(handle: string) {
  const built = () => Object.values(ZEZO.map).filter((tile) => tile.handle === handle && tile.x < ISLAND);
  if (!built().length && !(await waitForCity())) return;
  const plots = built();
  const [first] = plots;
  if (!first) return toast(`${handle} has no plots yet.`);
  const home = homeOf(handle) ?? first;
  const street = plots.filter(({ x, y }) => Math.hypot(x - home.x, y - home.y) <= MAX_DISTANCE);
  const mean = (axis: 'x' | 'y') => street.reduce((sum, plot) => sum + plot[axis], 0) / street.length;
  showPlot(home, { zoom: 1.25, middle: { x: mean('x'), y: mean('y') } });
}
