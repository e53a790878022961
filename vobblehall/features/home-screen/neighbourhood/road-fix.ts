import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { zezoQuick } from '../../../map/sync/quick-change.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { ask } from '../../../shared/ask.ts';
import { counted } from '../../../shared/format.ts';
import { showPlot } from '../../land/show-plot.ts';
import { type RoadPlanResult, roadPlan } from './road-plan.ts';

/** Builds all roads that the player's buildings lack. */
export async function roadFix(button: HTMLButtonElement) {
  const plan = roadPlan();
  if (!plan.tiles.length) return showBlocked(plan);
  if (!(await ask(questionFor(plan)))) return;
  button.disabled = true;
  const { done, failure } = await buildRoads(plan);
  ZEZO.at = 0;
  await zezoLoad(true);
  button.disabled = false;
  if (done) {
    const served = plan.fail.length || failure ? '' : ` · ${connectedText(plan.ok, 'now ')}`;
    toast(`🛣️ ${counted(done, 'road')} laid${served}`);
    sfx('cash');
  }
  if (failure) refuse(failure);
  zezoPanel();
}

function showBlocked({ fail }: RoadPlanResult) {
  const [first] = fail;
  if (!first) return toast('Everything already touches a road.');
  const subject = fail.length > 1 ? 'these buildings' : 'this building';
  const advice = 'Buy the plot next to it, then tap Fix it again.';
  toast(`No empty plot of yours lies between ${subject} and a street. ${advice}`);
  showPlot(first);
}

/** Returns text such as "1 building now touches a road". */
function connectedText(buildings: number, prefix = '') {
  return `${counted(buildings, 'building')} ${prefix}touch${buildings === 1 ? 'es' : ''} a road`;
}

function questionFor({ tiles, ok, fail }: RoadPlanResult) {
  const roads = tiles.length === 1 ? 'road' : 'roads';
  return {
    title: `Lay ${tiles.length} free ${roads} on your empty plots, so ${connectedText(ok)}?`,
    text: fail.length
      ? `${counted(fail.length, 'building')} can't reach a street over your own plots: buy the plot next to ${fail.length === 1 ? 'it' : 'them'} first.`
      : '',
    yes: 'Lay roads',
  };
}

/** Stops at the first refused plot, as the next ones would be connected through it. */
async function buildRoads({ tiles }: RoadPlanResult) {
  let done = 0;
  for (const { x, y } of tiles) {
    const road = { p_x: x, p_y: y, p_item: 'road' };
    try {
      await once('empire_build', road);
    } catch (failure) {
      return { done, failure };
    }
    zezoQuick('empire_build', road);
    done++;
  }
  return { done };
}
