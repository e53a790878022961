import { ISLAND } from '../../../records/plots.ts';
import { toast } from '../../core/message.ts';
import { ZEZO } from '../../map/state.ts';
import { cityAwaited } from '../../panel/where-pressed.ts';
import { showPlot } from '../land/show-plot.ts';

/** Shows the city that a player has built on the main map. */
export async function v3Visit(handle: string) {
  const built = () => Object.values(ZEZO.map).filter((tile) => tile.handle === handle && tile.x < ISLAND);
  if (!built().length && !(await cityAwaited())) return;
  const plots = built();
  const [first] = plots;
  if (!first) return toast(`${handle} has no plots yet.`);
  const mean = (axis: 'x' | 'y') => plots.reduce((sum, plot) => sum + plot[axis], 0) / plots.length;
  showPlot(first, { zoom: 1.25, middle: { x: mean('x'), y: mean('y') } });
}
