/*
 * Shows a modal dialog for choosing the token to pay with or to receive, and hands the choice to
 * `pick`. `open` builds the dialog, and its `load` fills the list again after a change of chain or
 * search text, from `own` for the player's holdings or from `ofChain` for one chain. Both return
 * rows, or a sentence to show in their place. `rowOf` makes a button of each row, and a click on
 * it closes the dialog before `pick` runs.
 */
import { zeroAddress } from 'viem';
import type { PayAsset, PayChain, PayToken, WalletHolding } from '../../records/wallet/routes.ts';
import { el } from '../../vobblehall/shared/elements.ts';
import { balances, tokenAt } from './holdings.ts';
import { chains, tokens } from './market.ts';

/**
 * In dollars. A token without a known price is worth 0, so it's hidden from the player's own list.
 */
const MIN_WORTH = 0.5;
const MAX_OWN_TOKENS = 80;
const MAX_LISTED = 100;

interface Picking {
  /** The player's account. Its tokens are listed first. */
  me?: string;
  /** Whether the player picks what to receive after a sale. */
  receive?: boolean;
  /** The purchase, and the chain where it arrives. */
  what?: string;
  chainId: number;
  chainName: string;
  pick(asset: PayAsset): void;
}

/**
 * The latest dialog, so that `open` can close it before showing another. Closing it twice does no
 * harm.
 */
let shown: HTMLDialogElement | undefined;

/** Opens a dialog in which the player picks a token of any chain. */
export function open({ me, receive, what = 'the tokens you buy', chainId, chainName, pick }: Picking) {
  shown?.close();
  const dialog = el('dialog', 'cpicker');
  shown = dialog;
  const title = receive ? 'Receive' : 'Pay with';
  dialog.ariaLabel = title;
  const head = el('header');
  const close = el('button', 'btn sm ghost', '✕');
  Object.assign(close, { type: 'button', ariaLabel: 'Close', onclick: () => dialog.close() });
  head.append(el('h3', null, title), close);
  const field = el('label', 'cfield');
  const search = el('input');
  Object.assign(search, { placeholder: 'Search a token or paste an address', autocomplete: 'off' });
  search.ariaLabel = 'Search';
  field.append(search);
  const chips = el('div', 'cchips');
  const list = el('div', 'ctokens');
  list.role = 'status';
  const explanation = receive
    ? 'Receive any token on any chain after you sell. A second step swaps and bridges it for you.'
    : `Any token on any chain. It is swapped and bridged for you, and ${what} arrive in your wallet on ${chainName}.`;
  dialog.append(head, el('p', null, explanation), field, chips, list);

  /** 0 stands for the player's own tokens. */
  let chosen = me && !receive ? 0 : chainId;
  let all: PayChain[] = [];
  let loads = 0;

  async function load() {
    const mine = ++loads;
    const filter = search.value.trim().toLowerCase();
    list.replaceChildren(el('p', 'cnone', chosen ? 'Loading…' : 'Loading your tokens on every chain…'));
    // With 0 chosen, no chain is found, and the rows come from `own`.
    const chain = all.find(({ id }) => id === chosen);
    const rows = await (chain ? ofChain(chain, filter) : own(me ?? '', filter)).catch(
      () => 'Could not load tokens right now.',
    );
    // A newer load, or closing the dialog, has raised `loads` in the meantime. This late answer
    // must then not overwrite the list.
    if (mine !== loads) return;
    if (typeof rows === 'string') return list.replaceChildren(el('p', 'cnone', rows));
    list.replaceChildren(...rows.map((row) => rowOf(row, take)));
  }

  function take(asset: PayAsset) {
    dialog.close();
    pick(asset);
  }

  function chip(id: number, name: string, logo?: string | null) {
    const button = el('button', null, name);
    button.type = 'button';
    if (logo) button.prepend(picture(logo, name));
    button.ariaPressed = String(id === chosen);
    button.onclick = () => {
      chosen = id;
      for (const each of chips.children) (each as HTMLElement).ariaPressed = String(each === button);
      load();
    };
    return button;
  }

  let typing: ReturnType<typeof setTimeout>;
  search.oninput = () => {
    // Starts the wait again at each input, so the list loads once after a pause of 250 ms, not for
    // each letter.
    clearTimeout(typing);
    typing = setTimeout(load, 250);
  };
  // A click on the backdrop has the dialog itself as its target, while a click on the content has
  // an element inside it.
  dialog.onclick = ({ target }) => {
    if (target === dialog) dialog.close();
  };
  // Also runs when the Escape key closes the dialog. Raising `loads` makes answers that are still
  // on their way be ignored.
  dialog.onclose = () => {
    loads++;
    dialog.remove();
  };
  // The dialog must be in the document first, or `showModal` throws.
  document.body.append(dialog);
  dialog.showModal();
  list.append(el('p', 'cnone', 'Loading…'));
  // If the chains can't be loaded, there are no buttons for them, but `load` still runs.
  chains()
    .catch(() => [])
    .then((found) => {
      all = found;
      if (!receive) chips.append(chip(0, 'Your tokens'));
      chips.append(...found.map(({ id, n, logo }) => chip(id, n, logo)));
      return load();
    });
}

interface Row extends PayAsset {
  /** Shown on the right: the balance, or that the address was pasted. */
  note: string;
}

async function own(me: string, filter: string): Promise<Row[] | string> {
  const holdings = await balances(me);
  // The holdings come with the highest value first, so the cut keeps the most valuable ones. An
  // empty filter fits all names.
  const fitting = holdings
    .filter(({ val, s }) => val >= MIN_WORTH && s.toLowerCase().includes(filter))
    .slice(0, MAX_OWN_TOKENS);
  if (fitting.length) return fitting.map(held);
  return holdings.length
    ? 'No match. Pick a chain above to search all tokens.'
    : 'No tokens found in your wallet.';
}

function held({ c: chain, a, s, d, l, p, nat = false, amt, val }: WalletHolding): Row {
  return {
    chain,
    a,
    s,
    d,
    l: l ?? (nat ? chain.logo : null),
    p,
    nat,
    note: `${inShort(amt)} · ${inDollars(val)}`,
  };
}

async function ofChain(chain: PayChain, filter: string): Promise<Row[] | string> {
  const known = (await tokens())[chain.id] ?? [];
  const rowOf = ({ a, s, d, l, p }: PayToken, note = ''): Row => ({ chain, a, s, d, l, p, nat: false, note });
  // Lower-case digits are enough, as `load` has already changed the filter to lower case.
  const isAddress = /^0x[\da-f]{40}$/.test(filter);
  // Asks the chain only about a complete address that its list lacks. If the contract can't be
  // read as a token, there is just no row for it.
  const pasted =
    isAddress && chain.rpc && !known.some(({ a }) => a.toLowerCase() === filter)
      ? await tokenAt(chain, filter as `0x${string}`).catch(() => undefined)
      : undefined;
  const coin = { a: zeroAddress, s: chain.nat, d: 18, l: chain.natLogo ?? chain.logo, p: chain.natP };
  // A part of the symbol or name is enough, but an address must match in full.
  const fits = ({ s, n, a }: { s: string; n: string; a: string }) =>
    `${s} ${n}`.toLowerCase().includes(filter) || a.toLowerCase() === filter;
  // The pasted token and the chain's coin come first, so the cut at 100 rows can't remove them.
  const rows = [
    ...(pasted ? [rowOf(pasted, 'pasted')] : []),
    ...(fits({ ...coin, n: chain.n }) ? [{ ...rowOf({ ...coin, n: '' }), nat: true }] : []),
    ...known.filter(fits).map((token) => rowOf(token)),
  ].slice(0, MAX_LISTED);
  return rows.length ? rows : 'No token found. Paste its contract address.';
}

/**
 * Takes `note` off, so that `pick` gets the asset alone.
 */
function rowOf({ note, ...asset }: Row, take: (asset: PayAsset) => void) {
  const { s, l, chain } = asset;
  const row = el('button');
  row.type = 'button';
  const place = el('small', null, chain.n);
  if (chain.logo) place.prepend(picture(chain.logo, chain.n));
  row.append(picture(l, s), el('b', null, s), place, el('em', null, note));
  row.onclick = () => take(asset);
  return row;
}

/** The token's picture, or the first letters of its name. */
export function picture(address: string | null, name: string) {
  const letters = () => {
    const sign = el('i', 'ctoken', name.slice(0, 2).toUpperCase() || '?');
    sign.ariaHidden = 'true';
    return sign;
  };
  if (!address) return letters();
  const image = el('img', 'ctoken');
  // Set before `src`, or the server of the picture would learn the address of the page.
  image.referrerPolicy = 'no-referrer';
  image.alt = '';
  image.onerror = () => image.replaceWith(letters());
  image.src = address;
  return image;
}

/**
 * For example, 2500000 becomes `2.50M`, 1500 becomes `1.5K`, and 0.0012345 becomes `0.00123`.
 * Below 1, `Number` drops the zeros that `toPrecision` adds, so 0.5 stays `0.5`.
 */
function inShort(amount: number) {
  if (!Number.isFinite(amount)) return '—';
  if (amount >= 1e6) return `${(amount / 1e6).toFixed(2)}M`;
  if (amount >= 1e3) return `${(amount / 1e3).toFixed(1)}K`;
  return amount >= 1 ? amount.toFixed(2) : String(Number(amount.toPrecision(3)));
}

function inDollars(value: number) {
  // Cents are only shown below 1000: 12.5 becomes `$12.50`, and 1234.2 becomes `$1,234`.
  const digits = value >= 1000 ? 0 : 2;
  return `$${value.toLocaleString('en-US', { minimumFractionDigits: digits, maximumFractionDigits: digits })}`;
}
