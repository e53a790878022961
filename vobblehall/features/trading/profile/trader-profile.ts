import { requestOrder } from '../../../shared/request-order.ts';
import '../../../../page/look/trading/traders.css';
import { showProfile } from '../../../core/identity/profile.ts';
import { curTab, enableTab, go, tab } from '../../../core/page/tabs.ts';
import { handle, onWho } from '../../../core/player.ts';
import { showFailure } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { nameIn } from '../../../shared/format.ts';
import { aboutTrader } from './about.ts';
import { badgeWall } from './badge-wall.ts';
import { readTrader } from './reading.ts';

/** The next profile to open, and the current one. Null means the player's own. */
let next: string | null = null;
let current: string | null = null;
let isOpen = false;
const newRequest = requestOrder();

/** Adds profiles of traders, and opens them for all names on the page. */
export function install() {
  enableTab('profile');
  // The phone game has profiles of its own.
  const isPhoneGame = document.documentElement.classList.contains('cityapp');
  showProfile.wrap('trader profile', (inner) => (name, quiet) => {
    if (isPhoneGame) return inner(name, quiet);
    // The player's own profile is only loaded when it is opened.
    if (quiet || (isOpen && nameIn(name) === current)) return;
    next = nameIn(name);
    go('profile');
  });
  tab.after('trader profile', () => {
    const wasOpen = isOpen;
    isOpen = curTab === 'profile';
    if (!isOpen) return wasOpen && nameInAddress(null);
    // For links and the browser's forward button, the name is in the address.
    current = next ?? (wasOpen ? null : nameIn(new URLSearchParams(location.search).get('u') ?? ''));
    next = null;
    return show();
  });
  onWho.after('trader profile', () => isOpen && show());
}

async function show() {
  const box = $('pview') ?? build();
  const name = current ?? handle();
  nameInAddress(name);
  const { isLatest } = newRequest();
  if (!name) return box.replaceChildren(el('p', 'cnone', 'Fill in your X name or look up a trader.'));
  box.replaceChildren(el('p', 'cnone', `Loading ${name}…`));
  const trader = await readTrader(name).catch(() => null);
  if (!isLatest()) return;
  if (trader) return box.replaceChildren(aboutTrader(trader), badgeWall(trader));
  box.replaceChildren();
  showFailure(box, "This profile can't be loaded right now.", show);
}

/** Puts the name into the address, so that players can share it. */
function nameInAddress(name: string | null) {
  const query = new URLSearchParams(location.search);
  if (name) query.set('u', name.slice(1));
  else if (query.has('u')) query.delete('u');
  else return;
  const search = query.size ? `?${query}` : '';
  history.replaceState(history.state, '', location.pathname + search + location.hash);
}

function build() {
  const form = el('form', 'tform');
  form.id = 'pfind';
  const field = el('label', 'cfield');
  const input = el('input');
  input.id = 'pq';
  Object.assign(input, { placeholder: '@name', ariaLabel: 'Look up a trader', autocomplete: 'off' });
  field.append(input);
  form.append(field, el('button', 'btn ghost', 'View'));
  form.onsubmit = (event) => {
    event.preventDefault();
    const name = nameIn(input.value);
    if (!name) return input.focus();
    showProfile(name);
  };
  const box = el('div');
  box.id = 'pview';
  const about =
    'Look up any trader. Sign in with X to get a verified profile, write a bio and unlock the extra badges.';
  $('profile')?.replaceChildren(el('h2', null, 'Trader profile'), el('p', 'blead', about), form, box);
  return box;
}
