/*
 * Builds the elements of the order ticket and returns those that its controller has to read or
 * update. The form keeps no order itself: every control reports to one of the four handlers. A new
 * asset, action or type goes through `load` as a `Choice` with just that field, while typing in a
 * number field calls `hint`.
 */
import type { DeskAction } from '../../../../../records/trading/desk.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import type { OrderType } from '../account.ts';
import { assetSelect, numberField } from './fields.ts';
import { buttonGroup } from './switch.ts';

export const actions = { buy: 'Buy', sell: 'Sell', short: 'Short', cover: 'Cover' };
/**
 * The keys are passed on as order types. The texts are also looked up in `meanings`, so a text
 * changed here must be changed there as well.
 */
const types = { market: 'Now', limit: 'Limit', stop: 'Stop', tp: 'Profit' };
/** These words have several meanings, so their translations need a context. */
const meanings = new Map([
  ['Sell', 'Sell what is held'],
  ['Short', 'Sell short'],
  ['Limit', 'At a limit price'],
]);
/**
 * The button "25%" passes 0.25 to `fillIn`, and "Max" passes 1.
 */
const parts = { '10%': 0.1, '25%': 0.25, '50%': 0.5, Max: 1 };

/**
 * All fields are optional, so a control can pass only what changed.
 */
export interface Choice {
  act?: DeskAction;
  type?: OrderType;
  sym?: string;
}

interface Handlers {
  load(choice: Choice): void;
  hint(): void;
  /** Fills in a share of the cash or of the position. */
  fillIn(part: number): void;
  send(): void;
}

/**
 * Derived from the returned object, so the type follows when an element is added or removed.
 */
export type Form = ReturnType<typeof makeForm>;

/** Builds the order ticket. `ticket.ts` controls its content. */
export function makeForm({ load, hint: ticketHint, fillIn, send }: Handlers) {
  const panel = el('section', 'cbox');
  panel.id = 'ticket';
  const title = el('h3', null, 'New order ');
  const note = el('small');
  note.id = 'tmkt';
  title.append(note);
  const asset = assetSelect('tsym', 'What to trade');
  asset.onchange = () => load({ sym: asset.value });
  const price = el('p', 'tprice');
  price.id = 'tpx';
  const field = el('label', 'cfield');
  field.append(asset);
  const header = el('div', 'tasset');
  header.append(field, price);
  const action = buttonGroup('What to do', actions, (act) => load({ act }));
  const type = buttonGroup('Type', types, (chosen) => load({ type: chosen }));
  const typeRow = el('div', 'ttype');
  typeRow.append(el('span', null, 'Type'), type.row);
  // Finds the buttons by their text, so they must still show the English words at this point.
  for (const button of [...action.row.children, ...type.row.children] as HTMLElement[]) {
    const meaning = meanings.get(button.textContent ?? '');
    if (meaning) button.dataset.meant = meaning;
  }
  const trigger = numberField('ttrig', ticketHint, { empty: 0 });
  const amount = numberField('tamt', ticketHint, { empty: 0 });
  const quick = el('div', 'tquick');
  // `Object.entries` keeps the order in which the shares are written, which is the order of the
  // buttons.
  for (const [text, part] of Object.entries(parts)) v3Btn(quick, text, () => fillIn(part), 'ghost');
  const hint = el('p', 'thint');
  const go = el('button', 'btn');
  go.id = 'tgo';
  // Keeps the button from submitting a surrounding form.
  go.type = 'button';
  go.onclick = send;
  const message = el('p');
  message.id = 'tmsg';
  // Lets screen readers announce a new message without moving the focus.
  message.role = 'status';
  const rows = [action.row, typeRow, trigger.row, amount.row, quick, hint, go, message];
  panel.append(title, header, ...rows);
  // The note and the message are not returned, but can be found by their ids.
  return { panel, asset, price, action, type, trigger, amount, quick, hint, go };
}
