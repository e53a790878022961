/** The ways back to the game from a sign-in elsewhere, such as in a mail or at X. */
import { redirect, type Visit } from '../http/http.ts';

/** Where a sign-in leads back to with its tokens: a page of the game, and nowhere else. */
export function pageToReturnTo(
  { address }: Visit,
  siteAddress: string,
  asked = address.searchParams.get('redirect_to') ?? '',
) {
  const own = [address.host, siteAddress && new URL(siteAddress).host];
  const page = /^https?:/.test(asked) && URL.canParse(asked) ? new URL(asked) : undefined;
  if (page && own.includes(page.host)) return page.href;
  return `${siteAddress || address.origin}/vobblehall/`;
}

/** The way back to the page, which reads what it gets from behind the hash. */
export function returning(page: string, what: Record<string, string | number>) {
  const fragment = new URLSearchParams(Object.entries(what).map(([name, value]) => [name, String(value)]));
  return redirect(`${page.replace(/#.*/s, '')}#${fragment}`);
}
