import type { Duel } from '../../../../records/trading/trader.ts';
import { get, once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { plink } from '../../../core/identity/profile.ts';
import { signIn } from '../../../core/identity/sign-in.ts';
import { curTab, runWhileOpen } from '../../../core/page/tabs.ts';
import { handle, isX, onWho } from '../../../core/player.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el, say } from '../../../shared/elements.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { withX } from '../../../shared/x-logo.ts';
import { nameParameter } from '../desk/account.ts';
import { addPanel } from './panel.ts';

/** The number of other players' duels in the list. */
const MAX_OTHER_DUELS = 5;

export function install() {
  const box = addPanel('Duels', '1 vs 1 · Dozi Dure week', 'duels');
  const list = el('ol', 'clist');
  const message = el('p');
  message.role = 'status';
  const readAgain = () => showDuels(list, message);
  const draw = () => {
    say(message, '');
    box.replaceChildren(...(isX() ? [challengeForm(message, readAgain)] : invitation()), message, list);
    return readAgain();
  };
  runWhileOpen('boards', 60, () => (box.contains(list) ? readAgain() : draw()));
  onWho.after('duels', () => (curTab === 'boards' ? draw() : box.replaceChildren()));
}

function invitation() {
  const text = 'Challenge another trader to a 1 vs 1 Dozi Dure week. Duels are for verified traders.';
  const button = withX(el('button', 'btn sm ghost', 'Sign in with X to duel'));
  button.onclick = signIn;
  return [el('p', null, text), button];
}

function challengeForm(message: HTMLElement, readAgain: () => unknown) {
  const form = el('form', 'tform');
  const field = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, {
    placeholder: '@opponent',
    maxLength: 16,
    ariaLabel: 'Opponent',
    autocomplete: 'off',
  });
  field.append(input);
  const button = el('button', 'btn', 'Challenge');
  form.append(field, button);
  form.onsubmit = async (event) => {
    event.preventDefault();
    const name = input.value;
    if (!name.trim()) return input.focus();
    button.disabled = true;
    try {
      await once('duel_create', { p_opponent: name });
      const sent = `Challenge sent to @${name.trim().replace(/^@/, '')}. They need to accept with their X account.`;
      say(message, sent, 'up');
      input.value = '';
      readAgain();
    } catch (error) {
      say(message, errText(error), 'dn');
    }
    button.disabled = false;
  };
  return form;
}

const newRequest = requestOrder();

async function showDuels(list: HTMLElement, message: HTMLElement) {
  const { isLatest } = newRequest();
  const own = isX() ? handle()?.toLowerCase() : undefined;
  const read = (filter: string) => get<Duel[]>(`duels?select=*&${filter}&order=id.desc&limit=30`);
  const found = await Promise.all([
    own ? read(`or=(a_key.eq.${nameParameter(own)},b_key.eq.${nameParameter(own)})`) : [],
    read('status=eq.active'),
  ]).catch(() => null);
  if (!isLatest()) return;
  if (!found) return list.replaceChildren(el('li', 'cnone', "Duels can't be reached right now."));
  const [ownDuels, active] = found;
  const others = active
    .filter(({ a_key, b_key }) => own !== a_key && own !== b_key)
    .slice(0, MAX_OTHER_DUELS);
  const rows = [...ownDuels, ...others].map((duel) => {
    const row = el('li');
    const names = el('b');
    names.append(plink(duel.a), ' vs ', plink(duel.b));
    row.append(names, el('em', null, stateOf(duel)));
    if (duel.status === 'pending' && duel.b_key === own) row.append(answers(duel));
    return row;
  });
  list.replaceChildren(...(rows.length ? rows : [el('li', 'cnone', 'No duels yet this week.')]));

  function answers({ id }: Duel) {
    const row = el('div', 'crow');
    const answer = (p_accept: boolean) =>
      once('duel_respond', { p_id: id, p_accept })
        .catch((error) => say(message, errText(error), 'dn'))
        .then(() => showDuels(list, message));
    v3Btn(row, 'Accept', () => answer(true));
    v3Btn(row, 'No', () => answer(false), 'ghost');
    return row;
  }
}

function stateOf({ status, a, b, a_key, winner_key, a_points, b_points }: Duel) {
  if (status === 'pending') return `waiting for ${b}`;
  if (status === 'active') return 'live this week';
  if (status !== 'done') return status;
  const result = `${a_points} vs ${b_points}`;
  return winner_key ? `winner ${winner_key === a_key ? a : b} · ${result}` : `draw · ${result}`;
}
