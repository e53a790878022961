import { frameHost } from '../../vobblehall/shared/frame-host.ts';
import { announce } from './announce.ts';

/** Uses the app's wallet in the frame of the home-screen app. Read-only, so that scripts can't bypass its approvals. */
export function frameWallet() {
  const host = frameHost();
  if (!host || globalThis.ethereum) return;
  globalThis.__korlanApp = 1;
  const provider = host.provider(window);
  Object.defineProperty(window, 'ethereum', { value: provider, enumerable: true });
  Object.defineProperty(window, 'korlTessel', { value: provider, enumerable: true });
  try {
    localStorage.setItem('korl-wp', SETTINGS.tesselWallet);
    localStorage.removeItem('korl-wout');
  } catch {
    // The page has no other wallet to choose.
  }
  announce(provider, 'frame');
}
