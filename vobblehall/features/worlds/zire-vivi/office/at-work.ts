import { PARK_START } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { isPlacing } from '../../../../map/controls/picking.ts';
import { pointerMoved, strokeFrom } from '../../../../map/controls/pointer-input.ts';
import { plotTap } from '../../../../map/controls/tap.ts';
import { worldArrived, zezoPanel } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { toTile, zezoFocus } from '../../../../map/view/camera.ts';
import { openScreen } from '../../../../panel/screens.ts';
import { randomItem } from '../../../../shared/chance.ts';
import { syncAfterTaps } from '../../../leisure/taps.ts';
import { drawPreview, isOnAdvice } from '../building/ghost.ts';
import { hand, handChanged, handMoved, planAt, takeTool, toolInHand } from '../building/hand.ts';
import { strokeIn } from '../building/strokes.ts';
import { pkTap } from '../building/taps.ts';
import { pkLoad, refreshIfStale, switchPark } from '../loading.ts';
import { overPark, PARK, parkChanged, parkOpened, ZIRE_VIVI } from '../state.ts';
import { thoughts } from '../thoughts.ts';
import { pkBar, updateHint } from './bar.ts';

/** Milliseconds between two thoughts of guests. */
const THOUGHT_EVERY_MS = 4200;

/** Called on the first visit to a park. */
export function install() {
  plotTap.wrap('Zire Vivi', (select) => (plot) => (isHere() ? pkTap(plot) : select(plot)));
  isPlacing.wrap('Zire Vivi', (inner) => (px, py) => (isHere() ? Boolean(toolInHand()) : inner(px, py)));
  strokeFrom.wrap('Zire Vivi', (inner) => (px, py) => (isHere() ? strokeIn(px, py) : inner(px, py)));
  pointerMoved.after('Zire Vivi', follow);
  overPark.after('what the player builds with', drawPreview);
  overPark.after('what others change', refreshIfStale);
  handChanged.after('tools', () => (openScreen() === 'park' ? zezoPanel() : pkBar()));
  handMoved.after('tools', updateHint);
  // The panel is rebuilt after everything that the player does.
  zezoPanel.after('tools of the park', pkBar);
  parkOpened.after('first steps', begin);
  parkChanged.after('hand', () => {
    if (!PARK.view) Object.assign(hand, { plan: null, advice: null, path: [] });
  });
  // Loads the new daily income, and removes what the server has refused.
  syncAfterTaps.after('theme park', () => isHere() && pkLoad(true));
  worldArrived.after('tools of the park', () => {
    if (isHere()) return begin();
    takeTool(null);
    // Players who come back by the map see their own park.
    if (PARK.owner) switchPark('');
  });
  setInterval(thinkAloud, THOUGHT_EVERY_MS);
  begin();
}

/** Shows one of the guests' thoughts above the map. */
function thinkAloud() {
  if (!isHere() || document.hidden || !PARK.view) return;
  const thought = randomItem(thoughts(PARK.view, PARK.byCode));
  if (thought) globalThis.__mapEmote?.(thought.emoji);
}

function isHere() {
  return ZEZO.world === ZIRE_VIVI;
}

/** Shows the player's own park from its gate. */
function begin() {
  const { view } = PARK;
  if (!isHere() || !view?.mine) return;
  if (view.items.length) zezoFocus(PARK_START + 25, PARK_START + 43);
  else zezoFocus(PARK_START + 26, PARK_START + 47);
}

/** Moves the preview with the mouse. */
function follow(px: number, py: number) {
  const entry = isHere() && matchMedia('(hover: hover)').matches && toolInHand();
  if (!entry || entry.kind === 'path') return;
  const plot = toTile(px, py);
  if (!plot) return;
  const cell = [plot.x - PARK_START, plot.y - PARK_START] as const;
  hand.plan = isOnAdvice(cell) ? null : planAt(entry, cell);
}
