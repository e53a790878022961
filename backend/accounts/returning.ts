/** The ways back to the game from a sign-in elsewhere, such as in a mail or at X. */
import type { Answer, Visit } from '../http/http.ts';

/** Where a sign-in leads back to with its tokens: the game, and nowhere else. */
export function pageToReturnTo({ address }: Visit, siteAddress: string) {
  // Behind a proxy, only the page knows whether it was opened by https.
  const secure = address.origin.replace('http:', 'https:');
  const isSecure = address.searchParams.get('redirect_to')?.startsWith(`${secure}/`);
  return `${siteAddress || (isSecure ? secure : address.origin)}/vobblehall/`;
}

/** The way back to the page, which reads what it gets from behind the hash. */
export function returning(
  page: string,
  what: Record<string, string | number>,
  headers?: Record<string, string>,
): Answer {
  const fragment = new URLSearchParams(Object.entries(what).map(([name, value]) => [name, String(value)]));
  return { status: 302, headers: { location: `${page}#${fragment}`, ...headers } };
}
