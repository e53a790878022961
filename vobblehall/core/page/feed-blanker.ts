import { addressOf } from '../../shared/address.ts';

/** The older trading games are switched off: nothing of them is asked for. */
export const VOBBLE_OFF: boolean = true;

const feeds =
  /\/rest\/v1\/(desk_feed|desk_leaders|desk_sprint|sprint_winners|brainstorm_feed|duels|korl_mood)(?!\w)/;

/** Answers the older games' live feeds with an empty list, without a request. */
export function install() {
  const client = globalThis.fetch as typeof fetch & { __vobbleOff?: true };
  if (!VOBBLE_OFF || client.__vobbleOff) return;
  const quiet: typeof fetch = async (request, options) => {
    if (!feeds.test(addressOf(request))) return client(request, options);
    return new Response('[]', { headers: { 'content-type': 'application/json' } });
  };
  globalThis.fetch = Object.assign(quiet, { __vobbleOff: true });
}
