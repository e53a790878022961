import { BLOCK_RENT, HQ_RENT, type Loan, type OwnClan } from '../../../records/clans/own-clan.ts';
import { DAY, WEEK } from '../../../records/time.ts';
import { measure, type Player, type Reading, recordPart, rentBonus } from '../../define.ts';

/** Days for which closed loans are shown. */
const CLOSED_LOAN_DAYS = 3;

/** Loan offers are valid for a week. */
export function offersSince({ now }: Reading) {
  return new Date(now.getTime() - WEEK);
}

export async function clanOf(call: Reading, { clan }: Player) {
  const found = await call.one<OwnClan>`select name, tag, hq_level, hq, block,
      array(select json_build_object('handle', handle, 'zezo', exists(select from plots where owner = players.id))
        from players where players.clan = clans.id and account is not null order by handle_key) as members
    from clans where id = ${clan}`;
  return found ?? null;
}

async function loansOf(call: Reading, { id }: Player) {
  type Row = Loan & { closed_at: Date | null };
  const loans = await call.all<Row>`
    select loans.id, lender = ${id} as mine, lenders.handle as lender, borrowers.handle as borrower,
      amount, interest_bps, term_days, status, due_at, owed, closed_at
    from loans join players lenders on lenders.id = lender join players borrowers on borrowers.id = borrower
    where (lender = ${id} or borrower = ${id}) and (status <> 'offered' or offered_at > ${offersSince(call)})
      and not (status = 'offered' and exists (select from blocks where player = ${id} and blocked = lender))
    order by closed_at is null desc, loans.id desc`;
  const isTold = ({ closed_at, owed }: Row) =>
    !closed_at || owed > 0 || closed_at.getTime() > call.now.getTime() - CLOSED_LOAN_DAYS * DAY;
  return loans.filter(isTold).map(({ closed_at, ...loan }) => loan);
}

export const ownClan = recordPart(async (call, me) => ({
  clan: await clanOf(call, me),
  loans: await loansOf(call, me),
}));

/** The headquarters and the blocks around Downtown raise the rents of all members. */
export const clanRent = rentBonus({
  async share(call, { clan }) {
    const own = await call.one<{ hq_level: number; blocks: number }>`select hq_level,
        (select count(*) from war_control where clan = clans.id) as blocks
      from clans where id = ${clan}`;
    return own ? HQ_RENT * own.hq_level + BLOCK_RENT * own.blocks : 0;
  },
  isBought: true,
});

export const clanJoined = measure({
  stateEvents: ['clan'],
  readProgress: async (_call, { clan }) => ({ clan: clan === null ? 0 : 1 }),
});
