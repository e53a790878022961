import { slot } from '../../core/slot.ts';
import { v5World, zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { callPanel } from '../../panel/phone-panel.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { join } from '../land/join.ts';
import { cgNext, type NextGoal } from './next-goal.ts';
import { goToStep } from './story.ts';

interface Flight {
  icon: string;
  label: string;
  title: string;
  /** The screen of the place, which is there once the place is. */
  screen: string;
  classes?: string;
  press(): void;
}

/** The quick ways from where the player is. A feature puts its own in by a layer. */
export const mapFlights = slot((): Flight[] =>
  FLIGHTS.filter(({ world }) => world !== ZEZO.world).map(({ world, ...flight }) => ({
    ...flight,
    press: () => v5World(world),
  })),
);

const FLIGHTS = [
  {
    world: 4,
    screen: 'lakes',
    icon: '🏡',
    label: 'Korl Lakes',
    title: 'Fly to Korl Lakes: buy land with $KORL and build your house',
  },
  {
    world: 7,
    screen: 'mycity',
    icon: '🏙️',
    label: 'My city',
    title: 'Build your own city and visit the cities of other players',
  },
  { world: 3, screen: 'park', icon: '🎢', label: 'My park', title: 'Your own theme park' },
];

let shown = '';

/** The strip on the map: the next goal, quick flights, and help. */
export function cgHud() {
  const map = document.querySelector('.cmapw');
  if (!map) return;
  const goal = cgNext();
  const flights = mapFlights().filter(({ screen }) => V3P[screen]);
  const known = map.querySelector<HTMLElement>('.cghud');
  // The panel is built again all the time: a button that stays the same keeps the player's finger and focus.
  const contents = JSON.stringify([goal, flights]);
  if (known && contents === shown) return;
  shown = contents;
  const hud = known ?? el('div', 'cghud');
  const help = mapButton('cgq', 'How to play', () => showScreen('guide'));
  help.append('?');
  hud.replaceChildren(goalButton(goal), ...flights.map(flightButton), help);
  if (!known) map.append(hud);
}

export function install() {
  zezoPanel.after('goals on the map', cgHud);
}

function goalButton({ icon, text, chapter, screen }: NextGoal) {
  const title = `Next goal: ${text}`;
  const button = screen
    ? mapButton('cgobj', title, () => goToStep(screen))
    : mapButton('cgobj', title, join, false);
  const steps = chapter ? ` · ${chapter.title} ${chapter.done}/${chapter.steps}` : '';
  const words = el('span');
  words.append(el('small', null, `Next goal${steps}`), el('b', null, text));
  button.append(el('i', null, icon), words);
  if (!screen || V3P[screen]) button.append(el('em', null, 'Go ›'));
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

/** A button to something in the panel, which comes in where it waits beside the map, or to a dialog. */
function mapButton(classes: string, title: string, open: () => void, isInPanel = true) {
  const button = el('button', classes);
  button.type = 'button';
  button.title = title;
  button.onclick = () => {
    open();
    if (isInPanel) callPanel();
  };
  return button;
}
