import { el } from '../../vobblehall/shared/elements.ts';
import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';

/** Pages of the site have different styles, so the sheet brings its own and only adopts their colours. */
const style = `
.korl-choose {
  width: min(420px, 100%); max-width: none; margin: auto auto 0; padding: 20px 14px calc(20px + env(safe-area-inset-bottom));
  border: 0; border-radius: 24px 24px 0 0; background: var(--panel, Canvas); color: var(--text, CanvasText);
  font: 500 15px / 1.45 "DM Sans", system-ui, sans-serif;
}
.korl-choose[open] { display: grid; gap: 10px; animation: korl-choose 240ms ease-out }
.korl-choose::backdrop { background: rgb(0 0 0 / 0.6) }
.korl-choose h3, .korl-choose p { margin: 0 6px }
.korl-choose h3 { font: var(--title, 700 19px / 1.25 system-ui) }
.korl-choose p, .korl-choose small { color: var(--soft, GrayText); font-size: 13.5px }
.korl-choose p { margin-bottom: 6px }
.korl-choose button {
  display: grid; gap: 1px; min-height: 62px; padding: 10px 16px 12px; border: 0; border-radius: 16px;
  background: var(--box, ButtonFace); box-shadow: var(--lip, none); color: inherit; font: inherit; text-align: left; cursor: pointer;
}
.korl-choose button:hover { background: var(--raised, ButtonFace) }
@keyframes korl-choose { from { translate: 0 100% } }
@media (prefers-reduced-motion: reduce) { .korl-choose[open] { animation: none } }`;

/** Asks the player once which wallet to use on this device. Closing the sheet rejects the request. */
export function chooserSheet(tessel: WalletProvider, browser: WalletProvider): Promise<WalletProvider> {
  const rows = [
    ['KORLAN Tessel Wallet', 'Hash-signed, in this browser', SETTINGS.tesselWallet, tessel],
    ['Browser wallet', 'MetaMask, Rabby, Core…', 'browser', browser],
  ] as const;
  const dialog = el('dialog', 'korl-choose');
  dialog.ariaLabel = 'Connect a wallet';
  dialog.append(
    el('style', null, style),
    el('h3', null, 'Connect a wallet'),
    el('p', null, 'Pick the wallet for KORLAN. You can change it later.'),
  );
  return new Promise((chosen, left) => {
    for (const [name, about, mark, wallet] of rows) {
      const row = el('button');
      row.type = 'button';
      row.append(el('b', null, name), el('small', null, about));
      row.onclick = () => {
        remember(mark);
        chosen(wallet);
        dialog.close();
      };
      dialog.append(row);
    }
    dialog.onclick = ({ target }) => {
      if (target === dialog) dialog.close();
    };
    dialog.onclose = () => {
      dialog.remove();
      left(Object.assign(new Error('User rejected the request.'), { code: 4001 }));
    };
    document.body.append(dialog);
    dialog.showModal();
  });
}

function remember(choice: string) {
  try {
    localStorage.setItem('korl-wp', choice);
  } catch {
    // Without storage, the choice is only valid for this request.
  }
}
