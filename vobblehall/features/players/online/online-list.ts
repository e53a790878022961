import { whenCalled } from '../../../core/parts.ts';
import { buildWhenReleased } from '../../../panel/press-guard.ts';
import { $, el } from '../../../shared/elements.ts';
import { mapLabels, v3Chip } from '../../hall/map-chips.ts';
import { blockingChanged } from '../messages/blocking.ts';
import { countOnline, onlineRead, othersOnline, readOnline } from '../social/who-is-online.ts';

const ID = 'conlist';
const MAX_AGE_MS = 30_000;

const fill = whenCalled(() => import('./online-people.ts'), 'fill');

export function install() {
  const list = el('div');
  list.id = ID;
  list.popover = 'auto';
  list.ariaLabel = 'Players online now';
  list.addEventListener('beforetoggle', ({ newState }) => {
    if (newState === 'open') fill(list);
  });
  // Every button leads somewhere else.
  list.addEventListener('click', ({ target }) => {
    if (target instanceof Element && target.closest('button')) list.hidePopover();
  });
  document.querySelector('.cmapw')?.append(list);
  mapLabels.push(chip);
  blockingChanged.after('who is online', () => void readOnline());
  onlineRead.after('players online on the map', () => {
    v3Chip();
    if (list.matches(':popover-open')) buildWhenReleased(list, () => fill(list));
  });
  const ask = () => {
    if (!document.hidden) void readOnline(MAX_AGE_MS);
  };
  setInterval(ask, MAX_AGE_MS / 2);
  ask();
}

export function showWhoIsOnline() {
  $(ID)?.showPopover();
}

function chip() {
  const text = othersOnline().length ? `${countOnline()} online · visit` : 'Who is online';
  const button = el('button', 'onmap conchip', text);
  button.type = 'button';
  button.popoverTargetElement = $(ID);
  return button;
}
