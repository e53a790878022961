/** Remembers who invited this visitor, as `korlRef`, for 90 days. An inviter is named by their wallet. */
const lifetime = 90 * 86_400_000;
const recorded = new Set<string>();

function stored(key: string) {
  try {
    return localStorage.getItem(key) ?? '';
  } catch {
    return '';
  }
}

function wallet(text: unknown) {
  const address = String(text ?? '').toLowerCase();
  return /^0x[0-9a-f]{40}$/.test(address) ? address : null;
}

function inviter() {
  try {
    const { a, t } = JSON.parse(stored('korl-tref') || '{}');
    if (wallet(a) && Date.now() - t < lifetime) return wallet(a);
  } catch {
    // A damaged note counts as none.
  }
  return wallet(stored('korl-ref'));
}

function rememberLink() {
  const address = wallet(new URLSearchParams(location.search).get('ref'));
  if (!address || inviter() || address === stored('korl-addr').toLowerCase()) return;
  try {
    localStorage.setItem('korl-tref', JSON.stringify({ a: address, t: Date.now() }));
  } catch {
    // Without a store the invitation is lost with the page.
  }
}

async function call(name: string, values: Record<string, string>) {
  const { backend, apiKey } = SETTINGS;
  const response = await fetch(`${backend}/rest/v1/rpc/${name}`, {
    method: 'POST',
    headers: { apikey: apiKey, 'Content-Type': 'application/json' },
    body: JSON.stringify(values),
  });
  if (!response.ok) throw new Error(`ref ${response.status}`);
  return response.json();
}

export const referrals = {
  /** Who invited the player with this wallet: nobody invites themselves. */
  of(me = '') {
    const address = inviter();
    return address === me.toLowerCase() ? null : address;
  },
  /** Tells the inviter's statistics that this wallet came by their link: once, and again after a failure. */
  async bind(me: string) {
    const own = wallet(me);
    const from = referrals.of(me);
    if (!own || !from || recorded.has(own)) return;
    recorded.add(own);
    await call('ref_bind', { p_wallet: own, p_ref: from }).catch(() => recorded.delete(own));
  },
  /** The address that invites in the name of this wallet. */
  link(me: string, path = '/') {
    return `${SETTINGS.siteAddress || location.origin}${path}?ref=${me.toLowerCase()}`;
  },
  stats: (me: string): Promise<unknown> => call('ref_stats', { p_wallet: me.toLowerCase() }),
  top: (): Promise<unknown> => call('ref_top', {}),
};

window.korlRef = referrals;
rememberLink();
