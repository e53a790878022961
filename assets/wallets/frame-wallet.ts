import { frameHost } from '../../vobblehall/shared/frame-host.ts';
import { announce } from './announce.ts';

/**
 * In the frame of the home-screen app the page pays with the app's wallet. No script may put another one in its
 * place, or the app would no longer show every approval.
 */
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
