/** What goes wrong in the pages of players: the game goes on without it there, and the operator would never hear of it. */
import { currentVisitor } from '../database/request-context.ts';
import { edge, text } from '../define.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { lruCache } from '../lru-cache.ts';

/** Lines of the log in an hour. Anybody can send some, and nobody may take the room of the others. */
const fromOne = rateLimit(10, 60);
const fromAll = rateLimit(60, 60);
const said = lruCache<true>(1000);

/** Says each once, as what a browser lacks fails for everybody who has it. */
export const logPageError = edge({ failure: text }, async (_, { failure }) => {
  // What follows the question mark of an address may let its reader into an account.
  const line = failure
    .replace(/[?#][^\s:]+/g, '')
    .replace(/[^ -~]+/g, ' ')
    .slice(0, 500);
  if (said.get(line)) return;
  fromOne.count(currentVisitor()?.network ?? 'players');
  fromAll.count('pages');
  said.set(line, true);
  console.warn(`In a player's page: ${line}`);
});
