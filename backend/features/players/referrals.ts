import { proc, reads, wallet } from '../../define.ts';

/** Notes who invited a wallet. Anybody may say so, hence the first word stands and nobody earns from it. */
export const ref_bind = proc({ p_wallet: wallet, p_ref: wallet }, async (call, { p_wallet, p_ref }) => {
  if (p_wallet === p_ref) return { bound: false };
  const bound = await call.one`insert into invitations (wallet, inviter, at)
    values (${p_wallet}, ${p_ref}, ${call.now}) on conflict do nothing returning wallet`;
  return { bound: Boolean(bound) };
});

/** How many wallets came through somebody's link, and through whose link they came. */
export const ref_stats = reads(
  { p_wallet: wallet },
  (call, { p_wallet }) => call.one`select
    (select count(*) from invitations where inviter = ${p_wallet}) as invited,
    (select inviter from invitations where wallet = ${p_wallet}) as inviter`,
);

/** Who invited most. */
export const ref_top = reads(
  {},
  (call) => call.all`select inviter as wallet, count(*) as invited from invitations
    group by inviter order by invited desc, min(at) limit 20`,
);
