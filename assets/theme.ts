/** Starts on every page of the site: wallets, theme, and adjustments for apps. */
import { appClasses } from './look/app-classes.ts';
import { themeButton } from './look/theme-button.ts';
import { startThemes } from './look/themes.ts';
import { walletChoice } from './wallets/choice.ts';
import { frameWallet } from './wallets/frame-wallet.ts';

function whenRead(run: () => void) {
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', run);
  else run();
}

const parts = [frameWallet, () => whenRead(themeButton), startThemes, walletChoice, appClasses];
for (const start of parts) {
  try {
    start();
  } catch (error) {
    // The other parts don't depend on it.
    console.error('A part of the page did not start', error);
  }
}
