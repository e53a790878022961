import { toast } from '../../../../core/message.ts';
import { isKeyFor } from '../../../../core/page/keys.ts';
import { onWho, verified } from '../../../../core/player.ts';
import { isPlacing } from '../../../../map/controls/picking.ts';
import { strokeFrom } from '../../../../map/controls/pointer-input.ts';
import { plotTap } from '../../../../map/controls/tap.ts';
import { worldArrived, zezoDraw, zezoPanel } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { signInAction } from '../../../land/join.ts';
import { clearUndoHistory, mcApply, undo } from '../building/edit.ts';
import { drawPreview } from '../building/ghost.ts';
import { strokeIn } from '../building/strokes.ts';
import * as loading from '../loading.ts';
import { mcName } from '../names.ts';
import * as saving from '../saving/saving.ts';
import {
  cityChanged,
  citySaved,
  keyOf,
  MC,
  MY_ZEZO,
  MY_ZEZO_START,
  mcMap,
  mcMine,
  overCity,
  savingChanged,
  takeTool,
  toolChanged,
} from '../state.ts';
import { showMiddle } from '../visiting.ts';
import { closeShelves, retryLoading, toolBar } from './bar.ts';

/** Called on the first visit to a small city. */
export function install() {
  saving.install();
  loading.install();
  plotTap.wrap(
    'My Zezo',
    (select) => (plot) => (isHere() ? tap(plot.x - MY_ZEZO_START, plot.y - MY_ZEZO_START) : select(plot)),
  );
  isPlacing.wrap(
    'My Zezo',
    (inner) => (px, py) => (isHere() ? mcMine() && MC.tool === 'place' : inner(px, py)),
  );
  strokeFrom.wrap('My Zezo', (inner) => (px, py) => (isHere() ? strokeIn(px, py) : inner(px, py)));
  overCity.after('what the player builds with', drawPreview);
  // Closes the menu when the player builds, but not when another device's changes arrive.
  cityChanged.after('shelves', (tiles) => tiles || closeShelves());
  savingChanged.after('shelves', () => MC.saving === 'soon' && closeShelves());
  for (const changed of [toolChanged, savingChanged, citySaved, cityChanged, zezoPanel, worldArrived])
    changed.after('tools of the small city', toolBar);
  onWho.after('small city', () => {
    clearUndoHistory();
    loading.resetCity();
    if (isHere()) void retryLoading();
  });
  window.addEventListener('keydown', press);
  toolBar();
}

function isHere() {
  return ZEZO.world === MY_ZEZO;
}

/** Builds in the player's own city. In others, shows the name of a building. */
function tap(x: number, y: number) {
  const visited = MC.view && mcMap().get(keyOf(x, y));
  if (visited) toast(mcName(visited[2]));
  else if (mcMine()) mcApply(x, y);
  else if (!verified()) toast('Sign in to build your own city.', false, signInAction);
  else if (!MC.view) toast('Your city is still on its way. Then you can build.');
}

const KEYS: Record<string, () => void> = {
  r() {
    MC.rot = MC.rot < 3 ? MC.rot + 1 : 0;
    takeTool('place');
  },
  b: () => takeTool('place'),
  x: () => takeTool('erase'),
  delete: () => takeTool('erase'),
  f() {
    showMiddle();
    zezoDraw();
  },
};

function press(event: KeyboardEvent) {
  const { key, ctrlKey, metaKey, altKey } = event;
  // Undo in a text field must not undo a building.
  if (!isHere() || altKey || !isKeyFor('zezo', event)) return;
  const code = key.toLowerCase();
  if (!ctrlKey && !metaKey) return KEYS[code]?.();
  if (code !== 'z' || event.shiftKey || !mcMine()) return;
  event.preventDefault();
  undo();
}
