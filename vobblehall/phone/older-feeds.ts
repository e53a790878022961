import { addressOf } from '../shared/address.ts';

const feeds =
  /\/rest\/v1\/(desk_feed|desk_leaders|desk_sprint|sprint_winners|brainstorm_feed|vobble_oracles|duels)(?!\w)/;

/** The phone game shows none of the older games: their live feeds are empty here, without a request. */
export function appFeedBlanker() {
  const client = globalThis.fetch;
  globalThis.fetch = async (request, options) => {
    if (!feeds.test(addressOf(request))) return client(request, options);
    return new Response('[]', { headers: { 'content-type': 'application/json' } });
  };
}
