/** Redirects back to the game after a sign-in elsewhere, such as by mail or at X. */
import type { PublicSettings } from '../../settings.ts';
import type { HttpResponse } from '../http/http.ts';

/**
 * The only page that gets tokens. Without a `siteAddress` it is relative, as a proxy may hide that the site uses https.
 */
export function gameUrl({ siteAddress }: PublicSettings) {
  return `${siteAddress}/vobblehall/`;
}

/** Passes data in the URL's hash, where the page reads it. */
export function redirectBack(
  page: string,
  parameters: Record<string, string | number>,
  headers?: Record<string, string>,
): HttpResponse {
  const fragment = new URLSearchParams(
    Object.entries(parameters).map(([name, value]) => [name, String(value)]),
  );
  return { status: 302, headers: { location: `${page}#${fragment}`, ...headers } };
}
