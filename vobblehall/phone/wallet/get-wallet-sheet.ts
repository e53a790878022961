import { el } from '../../shared/elements.ts';
import { button, sheet } from '../sheet.ts';

export function getWalletSheet(isOld: boolean) {
  sheet(isOld ? 'Update the KORL wallet' : 'Get the KORL wallet', (body, close) => {
    const text = isOld
      ? 'Your KORL wallet app is too old to play with KORL Zezo. Install the newest version (it keeps your wallet).'
      : 'KORL Zezo uses the KORL wallet app to connect, sign and pay with $KORL. Your keys stay in the wallet; the game never sees them.';
    body.append(el('p', null, text));
    button(body, isOld ? 'Update the wallet' : 'Get the KORL wallet', () => {
      globalThis.DeduVevu?.getWallet();
      close();
    });
    body.append(el('small', 'casfoot', 'Free coins, building and most of the game work without a wallet.'));
  });
}
