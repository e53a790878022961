import { once } from '../../../../core/backend.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { $, el } from '../../../../shared/elements.ts';
import { player } from '../../who-plays.ts';
import { send } from '../send.ts';
import { cxLoad, me } from '../state.ts';
import { fieldOf, formOf, inputOf } from './form.ts';

/** A row of `funds`. */
export interface OwnFund {
  name: string;
  open: boolean;
}

const ABOUT =
  'Open your Dozi Dure portfolio as a fund. Followers copy your new Dozi Dure trades automatically, with the same share of their own portfolio.';

/** The last known name of the player's fund. */
let savedName = '';
/** The player who has typed into the field; undefined for guests without a name. */
let writer: string | undefined;

export function fundForm() {
  const name = inputOf('fundname', 'Divo Capital', { maxLength: 40 });
  name.oninput = () => {
    writer = me();
  };
  const form = formOf('fundform', 'My fund', '', [el('p', null, ABOUT), fieldOf('Fund name', name)], {
    id: 'fund',
    button: 'Open my fund',
    otherwise: 'Could not open your fund.',
    async send() {
      const p_name = name.value;
      await once('fund_open', { ...player(), p_name, p_open: true });
      savedName = p_name;
      cxLoad();
      return 'Your fund is open. New Dozi Dure trades are copied to your followers.';
    },
  });
  const close = v3Btn(form, 'Close my fund', closeFund, 'ghost');
  close.id = 'fundclose';
  close.hidden = true;
  return form;
}

function closeFund(button: HTMLButtonElement) {
  return send({ button, message: $('fundmsg'), otherwise: 'Failed.' }, async () => {
    await once('fund_open', { ...player(), p_name: 'My fund', p_open: false });
    cxLoad();
    return 'Your fund is closed and nobody copies you anymore.';
  });
}

export function showOwnFund(fund: OwnFund | undefined) {
  const [name, go, close] = [$<HTMLInputElement>('fundname'), $('fundgo'), $('fundclose')];
  // The fund may have been renamed on another device.
  if (name && (!name.value || name.value === savedName))
    name.defaultValue = name.value = savedName = fund?.name ?? '';
  if (go) go.textContent = fund?.open ? 'Save name' : 'Open my fund';
  if (close) close.hidden = !fund?.open;
}

/** Clears the form for another player. Keeps the input of a guest without a name, who may get one by sending it. */
export function forgetOwnFund() {
  const name = $<HTMLInputElement>('fundname');
  if (name && (name.value === savedName || writer)) name.defaultValue = name.value = '';
}
