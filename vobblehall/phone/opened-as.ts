import { addressBeforeSignIn, PHONE_GAME } from '../shared/sign-in-place.ts';

export type Opening = 'phone app' | 'home screen' | 'website';

export function openedAs(): Opening | undefined {
  if (globalThis.DeduVevu) return 'phone app';
  if (!location.pathname.startsWith('/vobblehall/')) return;
  const isAsked = [location.search, addressBeforeSignIn()].some((address) => PHONE_GAME.test(address));
  return isAsked || isInstalled() ? 'home screen' : 'website';
}

function isInstalled() {
  const { standalone } = navigator as { standalone?: boolean };
  return standalone || matchMedia('(display-mode: standalone), (display-mode: fullscreen)').matches;
}

/** Undefined for computers. */
export function phoneKind() {
  const { userAgent } = navigator;
  if (userAgent.includes('Android')) return 'android';
  // iPads report that they are computers.
  const isTouched = userAgent.includes('Macintosh') && 'ontouchend' in document;
  return isTouched || /iPhone|iPad|iPod/.test(userAgent) ? 'ios' : undefined;
}
