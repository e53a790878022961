import { addressOf } from '../shared/address.ts';

const feeds = /\/rest\/v1\/(desk_feed|desk_leaders|brainstorm_feed)(?!\w)/;

/** The phone game has no pages of the older trading games, so their live feeds are empty without a request. */
export function appFeedBlanker() {
  const client = globalThis.fetch;
  globalThis.fetch = async (request, options) => {
    if (!feeds.test(addressOf(request))) return client(request, options);
    return new Response('[]', { headers: { 'content-type': 'application/json' } });
  };
}
