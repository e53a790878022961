import { payHost } from '../../core/overlays.ts';
import { showAbove } from '../../core/show-above.ts';
import { v3Btn } from '../../panel/kit.ts';
import { ls, lss } from '../../shared/device.ts';
import { el } from '../../shared/elements.ts';
import { chainName } from '../../shared/real.ts';

const MAX_STORED = 20;
/** Notices disappear after this time, unless the player points at one. */
const NOTICE_MS = 60_000;

let cards: HTMLElement | undefined;

interface Transaction {
  /** The hash, the time and a label. */
  h: string;
  t: number;
  l: string;
}

/** Shows that a transaction is confirmed, and stores it on the device. Never throws. */
export function txNotice(hash: string | null | undefined, label = '') {
  if (!hash) return;
  try {
    storeTransaction({ h: hash, t: Date.now(), l: label.replace(/^[^\p{L}\p{N}]+/u, '').slice(0, 60) });
    const note = noteFor(hash, label);
    const notes = noticeStack();
    // Running payments stay on top.
    notes.insertBefore(note, notes.querySelector('.paying'));
    const end = () => (notes.matches(':hover, :focus-within') ? setTimeout(end, NOTICE_MS) : note.remove());
    setTimeout(end, NOTICE_MS);
  } catch (error) {
    console.error('A transaction could not be shown', error);
  }
}

function storeTransaction(transaction: Transaction) {
  const stored = ls<unknown>('korl-city-txs', []);
  lss('korl-city-txs', [transaction, ...(Array.isArray(stored) ? stored : [])].slice(0, MAX_STORED));
}

/**
 * Returns the stack of notices. It lies above open dialogs during a payment, and would only cover their buttons at
 * other times.
 */
export function noticeStack(isPaying = Boolean(cards?.querySelector('.paying'))) {
  cards ??= el('div', 'txs');
  cards.role = 'status';
  if (isPaying) showAbove(cards);
  else {
    cards.popover = null;
    payHost().append(cards);
  }
  return cards;
}

function noteFor(hash: string, label: string) {
  const { chainExplorer, chainNetwork } = SETTINGS;
  const note = el('section', 'cbox');
  const dismiss = () => {
    note.remove();
    // Moves the focus to the next notice.
    cards?.querySelector('button')?.focus({ preventScroll: true });
  };
  const close = v3Btn(note, '✕', dismiss, 'ghost');
  close.ariaLabel = 'Close';
  note.prepend(el('b', null, `✅ Confirmed on ${chainName()}`));
  if (label) note.append(el('small', null, label));
  if (!chainExplorer) return note;
  const link = el('a', null, `View transaction${chainNetwork === 'local' ? '' : ' on Snowtrace'} ↗`);
  link.href = new URL(`${chainExplorer}/tx/${hash}`, location.href).href;
  link.target = '_blank';
  link.rel = 'noopener';
  const copy = el('button', null, 'Copy link');
  copy.type = 'button';
  copy.onclick = async () => {
    await navigator.clipboard?.writeText(link.href).then(
      () => {
        copy.textContent = 'Copied';
      },
      () => {},
    );
  };
  const actions = el('p');
  actions.append(link, copy);
  note.append(actions);
  return note;
}
