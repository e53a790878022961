import { verified } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';
import { v5World, zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { MAPS } from '../../map/worlds.ts';
import { openPanel } from '../../panel/phone-panel.ts';
import { showScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { unbroken } from '../../shared/format.ts';
import { dropOutdatedGoal } from './go-to-step.ts';
import { cgNext, type NextGoal } from './next-goal.ts';

interface Flight {
  /** Lower numbers come first. */
  place: number;
  icon: string;
  label: string;
  title: string;
  classes?: string;
  press(): void;
}

/** The shortcuts to other places on the map. Features add theirs with a layer. */
export const mapFlights = slot((): Flight[] =>
  [...MAPS.values()].flatMap(({ number, icon, quick }) =>
    quick && number !== ZEZO.world ? { ...quick, place: 10, icon, press: () => v5World(number) } : [],
  ),
);

let shownContents = '';

/** Updates the strip on the map: the next goal, links to other maps, and help. */
export function cgHud() {
  const map = document.querySelector<HTMLElement>('.cmapw');
  // The next step depends on the player's empire. Before it is loaded, a wrong one would flash up.
  const isKnown = ZEZO.me || ZEZO.meErr || !verified();
  if (!map || !isKnown) return;
  const goal = cgNext();
  dropOutdatedGoal(goal.text);
  const flights = mapFlights().sort((one, other) => one.place - other.place);
  const existing = map.querySelector<HTMLElement>('.cghud');
  // Only rebuilds after a change, to keep the focus and running taps.
  const contents = JSON.stringify([goal, flights]);
  if (existing && contents === shownContents) return;
  shownContents = contents;
  const hud = existing ?? el('div', 'cghud');
  const help = mapButton('cglk cgq', 'How to play', () => showScreen('guide'));
  help.append(el('b', null, '?'));
  hud.replaceChildren(goalButton(goal), ...flights.map(flightButton), help);
  if (existing) return;
  map.append(hud);
  // Long goals take several lines, so elements below the strip move down.
  new ResizeObserver(() => map.style.setProperty('--goal', `${hud.offsetHeight}px`)).observe(hud);
}

export function install() {
  zezoPanel.after('goals on the map', cgHud);
}

function goalButton({ icon, text, chapter }: NextGoal) {
  const button = mapButton('cgobj', `Next goal: ${text}`, () => cgNext().go(), verified());
  const steps = chapter ? ` · ${chapter.title} ${chapter.done}/${chapter.steps}` : '';
  const description = el('span');
  // Keeps amounts on one line with their sign.
  description.append(el('small', null, `Next goal${steps}`), el('b', null, unbroken(text)));
  button.append(el('i', null, icon), description);
  button.append(el('em', null, 'Go ›'));
  return button;
}

function flightButton({ icon, label, title, classes = '', press }: Flight) {
  const button = el('button', `cglk ${classes}`);
  button.type = 'button';
  button.title = title;
  button.onclick = press;
  button.append(el('i', null, icon), el('span', null, label));
  return button;
}

/** A button on the map that opens a dialog or a part of the panel. A panel that is hidden beside the map slides in. */
function mapButton(classes: string, title: string, open: () => unknown, isInPanel = true) {
  const button = el('button', classes);
  button.type = 'button';
  button.title = title;
  button.onclick = () => {
    open();
    if (isInPanel) openPanel();
  };
  return button;
}
