import type { NeedsMe } from '../../../records/needs.ts';
import { rpc } from '../../core/backend.ts';
import { handle, verified } from '../../core/player.ts';
import { showScreen } from '../../panel/screens.ts';
import { followPart } from '../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../shared/elements.ts';

/** Needs below this value are highlighted. */
const LOW_NEED = 30;

const MAX_AGE_MS = 20_000;

const ND: { d?: NeedsMe; whose?: string | null; at: number; asked?: Promise<void> | undefined } = { at: 0 };

/** The player's needs, if they are loaded. */
export function needs() {
  return verified() && ND.whose === handle() ? ND.d : undefined;
}

export function storeNeeds(data: NeedsMe) {
  Object.assign(ND, { d: data, whose: handle(), at: Date.now() });
  chip();
}

/** Loads the player's needs. Concurrent callers share a request. `force` skips the cache. */
export function loadNeeds(force = false) {
  if (!verified() || (!force && needs() && Date.now() - ND.at < MAX_AGE_MS)) return Promise.resolve();
  ND.asked ??= read().finally(() => {
    ND.asked = undefined;
  });
  return ND.asked;
}

async function read() {
  const player = handle();
  const begun = Date.now();
  try {
    const answer = await rpc('empire_needs_me');
    // Ignores an answer that is older than the player's last action.
    if (player === handle() && ND.at <= begun) storeNeeds(answer);
  } catch {
    // Keeps the last known values.
  }
}

/** Starts after the city has loaded, to leave it the bandwidth. */
export function followMood() {
  setTimeout(loadNeeds, 2500);
  setInterval(() => document.hidden || loadNeeds(), 60_000);
}

export function face(mood: number) {
  const faces: [from: number, face: string][] = [
    [80, '😄'],
    [60, '🙂'],
    [40, '😐'],
    [20, '😟'],
  ];
  return faces.find(([from]) => mood >= from)?.[1] ?? '😫';
}

/** The label on the map with the city's mood. */
export function chip() {
  const map = document.querySelector('.cmapw');
  if (!map) return;
  const values = needs();
  const button = map.querySelector<HTMLElement>('#cmood') ?? (values && addChip(map));
  if (!button) return;
  button.hidden = !values;
  if (!values) return;
  const { energy, hygiene, fun, social, mood } = values;
  const isLow = Math.min(energy, hygiene, fun, social) < LOW_NEED;
  button.classList.toggle('low', isLow);
  button.toggleAttribute('data-later', !isLow);
  const text = `${face(mood)}${isLow ? ' !' : ''}`;
  if (button.dataset.shown === text) return;
  button.dataset.shown = text;
  button.replaceChildren(el('i', null, text), el('span', null, 'Mood'));
}

function addChip(map: Element) {
  const button = el('button', 'onmap');
  button.id = 'cmood';
  button.type = 'button';
  button.title = button.ariaLabel = 'Your needs and mood';
  button.onclick = () => {
    showScreen('emp');
    followPart('.cneeds');
  };
  map.append(button);
  return button;
}
