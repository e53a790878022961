import { frameHost } from '../shared/frame-host.ts';
import { getAppPopup } from './app-offer.ts';
import { boot } from './boot.ts';
import { resumeSound } from './feedback.ts';
import { appFeedBlanker } from './older-feeds.ts';
import { type Opening, openedAs, phoneKind } from './opened-as.ts';
import { leaveTab } from './stay-in-city.ts';
import { installWallet } from './wallet/provider.ts';

/** Opened by the phone app or from the home screen, the page is a phone game; on the website it offers to be one. */
const opening = openedAs();
const { classList } = document.documentElement;
if (opening === 'website') {
  const kind = phoneKind();
  if (kind) classList.add(kind === 'android' ? 'is-and' : 'is-ios');
  if (kind) getAppPopup(kind);
} else if (opening) {
  classList.add('cityapp');
  classList.toggle('cityweb', opening === 'home screen');
  keepOpening(opening);
  // In the frame of the home-screen app, that app's wallet takes this place.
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

/** For the site's other pages, which open in the same look and pay with the same wallet. */
function keepOpening(as: Opening) {
  try {
    localStorage.setItem('korl-app', as === 'phone app' ? 'zezo' : 'zezo-web');
    if (as === 'phone app') localStorage.setItem('korl-wp', 'browser');
    if (!localStorage.getItem('korl-theme')) localStorage.setItem('korl-theme', 'dark');
  } catch {
    // A blocked store changes nothing in the game.
  }
}
