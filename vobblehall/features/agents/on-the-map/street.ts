import { sfx } from '../../../core/sounds.ts';
import { clockNow } from '../../../map/clock.ts';
import { mapTap } from '../../../map/controls/tap.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { returnToCity, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { facingOf } from '../../../map/street-life/lanes.ts';
import { addVisible, pedestrians } from '../../../map/street-life/street-life.ts';
import { personAt } from '../../../map/street-life/walker-tap.ts';
import { wPos } from '../../../map/street-life/walking.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import type { View } from '../../../map/view/view.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { networkOnMap } from '../network/state.ts';
import { workOnMap } from '../work/answers.ts';
import { showAgent } from '../work/whereabouts.ts';
import { drawAgentLabels, drawShopSigns } from './agent-labels.ts';
import { addCouriers } from './couriers.ts';
import { drawAgent } from './figure.ts';
import { drawFlights } from './flights.ts';
import * as stallCard from './stall-card.ts';
import * as stallPictures from './stall-pictures.ts';
import { allStalls, stallAt, updateStalls } from './stalls.ts';
import { findWalkingAgent, updateWalkers, walkingAgents } from './walkers.ts';

/** For tests and scripts outside of the game. */
export const agentStalls = () => allStalls().map(({ x, y, agent }) => [agent?.name ?? '', x, y] as const);
export const agentWalkers = () => walkingAgents().length;

/** The zoom from which agents are drawn. */
const PEOPLE = 0.5;
/** The least zoom for showing a single agent. */
const MIN_FOCUS_ZOOM = 1.3;

export function install() {
  Object.assign(globalThis, {
    __agentStalls: agentStalls,
    __agentWalkers: agentWalkers,
    __stallTile: (x: number, y: number) => Boolean(stallAt({ x, y })),
  });
  stallPictures.install();
  stallCard.install();
  showAgent.wrap('walking agents', (inner) => (key) => {
    const agent = findWalkingAgent(key);
    if (!agent) return inner(key);
    closePanel();
    returnToCity();
    ZEZO.zoom = Math.max(MIN_FOCUS_ZOOM, ZEZO.zoom);
    zezoFocus(...wPos(agent));
    zezoDraw();
  });
  pedestrians.wrap('agents', (inner) => () => {
    const now = clockNow();
    return [...inner(), ...walkingAgents().filter(({ pause }) => pause <= now)];
  });
  mapTap.wrap('agents', (tap) => (px, py) => {
    const agent = ZEZO.world ? undefined : personAt(walkingAgents(), px, py);
    if (!agent) return tap(px, py);
    sfx('click');
    agent.open();
  });
  UPRIGHT.people.after('agents', (_, view) => {
    const work = workOnMap();
    updateStalls(work);
    updateWalkers(networkOnMap(), work);
    if (view.zoom >= PEOPLE) addAgents(view);
  });
  // Before the names of owners, which would leave no room for the few shops.
  UPRIGHT.placeNames.after('agent shops', drawShopSigns);
  UPRIGHT.netOver.after('agents', (surface, view) => {
    if (view.zoom >= PEOPLE) drawFlights(surface);
    drawAgentLabels(surface, view);
  });
}

function addAgents(view: View) {
  for (const agent of walkingAgents())
    addVisible(view, wPos(agent), (surface, x, y) =>
      drawAgent(surface, x, y, agent.face, { facing: facingOf(agent), ph: agent.ph }),
    );
  // Slow devices skip the couriers.
  if (!ZEZO.lq) addCouriers(view);
}
