import { KEY, SB } from '../vobblehall/shared/address.ts';
import { ls, lss } from '../vobblehall/shared/device.ts';

/** The visitor's inviter, by wallet. The first one counts, for 90 days. */
export const referrals = {
  /** The inviter of the player with this wallet. Players can't invite themselves. */
  of(me = '') {
    const address = inviter();
    return address === me.toLowerCase() ? null : address;
  },
  /** Adds this wallet to the inviter's statistics, once. After a failure, the next call tries again. */
  async bind(me: string) {
    const own = wallet(me);
    const from = referrals.of(me);
    if (!own || !from || recorded.has(own)) return;
    recorded.add(own);
    await call('ref_bind', { p_wallet: own, p_ref: from }).catch(() => recorded.delete(own));
  },
  /** The link by which this wallet invites others. */
  link: (me: string, path = '/') =>
    `${SETTINGS.siteAddress || location.origin}${path}?ref=${me.toLowerCase()}`,
  stats: (me: string) => call('ref_stats', { p_wallet: me.toLowerCase() }),
  top: () => call('ref_top', {}),
};

const LIFETIME = 90 * 86_400_000;
const recorded = new Set<string>();

function wallet(text: unknown) {
  const address = String(text).toLowerCase();
  return /^0x[0-9a-f]{40}$/.test(address) ? address : null;
}

/** Other pages of the platform store wallets as plain text, not as JSON. */
function noted(key: string) {
  try {
    return wallet(localStorage.getItem(key));
  } catch {
    return null;
  }
}

function inviter() {
  const kept = ls<{ a: string; t: number } | null>('korl-tref', null);
  const lasts = kept && Date.now() - kept.t < LIFETIME;
  return (lasts && wallet(kept.a)) || noted('korl-ref');
}

async function call(name: string, values: Record<string, string>): Promise<unknown> {
  const answer = await fetch(`${SB}/rest/v1/rpc/${name}`, {
    method: 'POST',
    headers: { apikey: KEY, 'Content-Type': 'application/json' },
    body: JSON.stringify(values),
  });
  if (!answer.ok) throw new Error(`ref ${answer.status}`);
  return answer.json();
}

const invitation = wallet(new URLSearchParams(location.search).get('ref'));
if (invitation && !inviter() && invitation !== noted('korl-addr')) {
  lss('korl-tref', { a: invitation, t: Date.now() });
}
globalThis.korlRef ??= referrals;
