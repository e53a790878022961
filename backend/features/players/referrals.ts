import { proc, reads, wallet } from '../../define.ts';

/** Records who has invited a wallet. Anyone can claim that, so only the first claim counts, and it earns nothing. */
export const ref_bind = proc({ p_wallet: wallet, p_ref: wallet }, async (call, { p_wallet, p_ref }) => {
  if (p_wallet === p_ref) return { bound: false };
  const created = await call.one`insert into invitations (wallet, inviter, at)
    values (${p_wallet}, ${p_ref}, ${call.now}) on conflict do nothing returning wallet`;
  return { bound: Boolean(created) };
});

/** How many others this wallet has invited, and who has invited it. */
export const ref_stats = reads(
  { p_wallet: wallet },
  (call, { p_wallet }) => call.one`select
    (select count(*) from invitations where inviter = ${p_wallet}) as invited,
    (select inviter from invitations where wallet = ${p_wallet}) as inviter`,
);

export const ref_top = reads(
  {},
  (call) => call.all`select inviter as wallet, count(*) as invited from invitations
    group by inviter order by invited desc, min(at) limit 20`,
);
