import { addressOf } from '../../shared/address.ts';

const feeds =
  /\/rest\/v1\/(desk_feed|desk_leaders|desk_sprint|sprint_winners|brainstorm_feed|duels|korl_mood)(?!\w)/;

/** While the older trading games are switched off, their live feeds are empty without a request. */
export function install() {
  const client = globalThis.fetch as typeof fetch & { __vobbleOff?: true };
  if (!SETTINGS.vobbleOff || client.__vobbleOff) return;
  const quiet: typeof fetch = async (request, options) => {
    if (!feeds.test(addressOf(request))) return client(request, options);
    return new Response('[]', { headers: { 'content-type': 'application/json' } });
  };
  globalThis.fetch = Object.assign(quiet, { __vobbleOff: true });
}
