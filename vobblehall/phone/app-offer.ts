import { DAY } from '../../records/time.ts';
import { ls, lss } from '../shared/device.ts';
import { $, el } from '../shared/elements.ts';
import { afterGreetings } from '../shared/uninvited.ts';

const OFFER_INTERVAL_MS = 3 * DAY;

/** Offers the phone game to players who use the website on a phone, every three days. */
export function getAppPopup(kind: 'android' | 'ios') {
  if (Date.now() - ls('korl-city-getapp', 0) < OFFER_INTERVAL_MS) return;
  const soon = () => setTimeout(afterGreetings, 2500, () => $('getapp') ?? show(kind));
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', soon);
  else soon();
}

function show(kind: 'android' | 'ios') {
  const dialog = el('dialog');
  dialog.id = 'getapp';
  const title = el('h3', null, 'Get the KORL Zezo App');
  title.id = 'getapptitle';
  dialog.setAttribute('aria-labelledby', title.id);
  const icon = el('img');
  icon.src = '/app/zezo-icon-180.png?v=4';
  icon.alt = '';
  dialog.append(icon, title, ...(kind === 'ios' ? onIphone(dialog) : onAndroid(dialog)));
  dialog.onclick = ({ target }) => {
    if (target === dialog) dialog.close();
  };
  dialog.onclose = () => {
    lss('korl-city-getapp', Date.now());
    dialog.remove();
  };
  document.body.append(dialog);
  dialog.showModal();
  // Focuses no button, as a key press could trigger it by mistake.
  dialog.tabIndex = -1;
  dialog.focus();
}

function onIphone(dialog: HTMLDialogElement) {
  const close = el('button', 'btn', 'Got it');
  close.onclick = () => dialog.close();
  const text = el('p', null, 'Play full screen from your home screen, just like an app.');
  // Wallet apps have their own browser. The city's test wallet is in every browser.
  const { ethereum, testWallet } = globalThis;
  const isWalletApp = ethereum && ethereum !== testWallet?.provider;
  const isSafari = !/CriOS|FxiOS|EdgiOS|OPiOS/.test(navigator.userAgent) && !isWalletApp;
  if (!isSafari) {
    const instructions = `Open ${location.host}/vobblehall in *Safari*, then *Share* and *Add to Home Screen*.`;
    return [text, withBold(el('p'), instructions), close];
  }
  const steps = el('ol');
  steps.append(
    withBold(el('li'), 'Tap *Share* (the square with the arrow) at the bottom.'),
    withBold(el('li'), 'Tap *Add to Home Screen*, then *Add*.'),
  );
  return [text, steps, close];
}

function onAndroid(dialog: HTMLDialogElement) {
  const text =
    'Play full screen: faster, sideways play, sound and vibration. Pay with the KORL wallet, MetaMask or Trust Wallet.';
  const get = el('a', 'btn', 'Get the app');
  get.href = '/app/#and';
  get.onclick = () => dialog.close();
  const stay = el('button', 'btn ghost', 'Keep playing in the browser');
  stay.onclick = () => dialog.close();
  return [el('p', null, text), get, stay];
}

/** Text between stars is bold. */
function withBold(line: HTMLElement, text: string) {
  line.append(...text.split('*').map((piece, index) => (index % 2 ? el('b', null, piece) : piece)));
  return line;
}
