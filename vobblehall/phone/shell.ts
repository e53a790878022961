import { frameHost } from '../shared/frame-host.ts';
import { getAppPopup } from './app-offer.ts';
import { boot } from './boot.ts';
import { resumeSound } from './feedback.ts';
import { appFeedBlanker } from './older-feeds.ts';
import { type Opening, openedAs, phoneKind } from './opened-as.ts';
import { leaveTab } from './stay-in-city.ts';
import { installWallet } from './wallet/provider.ts';

/** The phone app and the home screen open the phone game. The website offers it to players on a phone. */
const opening = openedAs();
const { classList } = document.documentElement;
if (opening === 'website') {
  const kind = phoneKind();
  if (kind) classList.add(kind === 'android' ? 'is-and' : 'is-ios');
  if (kind) getAppPopup(kind);
} else if (opening) {
  classList.add('cityapp');
  classList.toggle('cityweb', opening === 'home screen');
  storeOpening(opening);
  // The home-screen app has its own wallet.
  if (!frameHost()) installWallet();
  appFeedBlanker();
  globalThis.__zezoBack = () => leaveTab() || (globalThis.__zezoApi?.back() ?? false);
  globalThis.__zezoResume = resumeSound;
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', start);
  else start();
}

function start() {
  setTimeout(boot, 50);
}

/** The site's other pages have the same look and wallet. */
function storeOpening(as: Opening) {
  try {
    localStorage.setItem('korl-app', as === 'phone app' ? 'zezo' : 'zezo-web');
    if (as === 'phone app') localStorage.setItem('korl-wp', 'browser');
    if (!localStorage.getItem('korl-theme')) localStorage.setItem('korl-theme', 'dark');
  } catch {
    // The game also works if the browser blocks its storage.
  }
}
