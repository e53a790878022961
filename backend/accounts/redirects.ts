/** The ways back to the game from a sign-in elsewhere, such as in a mail or at X. */
import type { PublicSettings } from '../../settings.ts';
import type { Answer } from '../http/http.ts';

/**
 * Where a sign-in leads back to with its tokens: the game, and nowhere else. Without a `siteAddress` it names no host, as
 * behind a proxy only the browser knows whether it came by https.
 */
export function pageToReturnTo({ siteAddress }: PublicSettings) {
  return `${siteAddress}/vobblehall/`;
}

/** The way back to the page, which reads what it gets from behind the hash. */
export function redirectBack(
  page: string,
  what: Record<string, string | number>,
  headers?: Record<string, string>,
): Answer {
  const fragment = new URLSearchParams(Object.entries(what).map(([name, value]) => [name, String(value)]));
  return { status: 302, headers: { location: `${page}#${fragment}`, ...headers } };
}
