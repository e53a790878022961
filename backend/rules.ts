import type { MeRecord } from '../records/city.ts';
import type { RecordPart, Rules } from './define.ts';
import * as endings from './endings.ts';
import { notifyLosers } from './features/markets/lost-bids.ts';
import { queueCopies } from './features/trading/create/copying.ts';
import * as ledger from './ledger.ts';
import * as measures from './measures.ts';
import * as record from './player-record.ts';
import * as rentBonuses from './rent-bonuses.ts';

type Intersection<Parts> = (Parts extends unknown ? (one: Parts) => void : never) extends (
  all: infer All,
) => void
  ? All
  : never;
type Fields<Parts extends Record<string, RecordPart>> = Intersection<Awaited<ReturnType<Parts[keyof Parts]>>>;

/** What features add to shared rules. */
export const rules: Rules = {
  // A type error here means that the page reads a field that no part provides.
  record: record satisfies Fields<typeof record> extends MeRecord ? object : never,
  rentBonuses,
  endings,
  measures,
  deskFollowing: { queueCopies },
  bidsEnded: { notifyLosers },
  ledger: Object.assign({}, ...Object.values(ledger)),
};
