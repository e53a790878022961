import type { VipRecord } from '../../../records/wallet/payments.ts';
import { rpc } from '../../core/backend.ts';
import { handle, verified } from '../../core/player.ts';
import { nameStyle, v3NameCol } from '../../map/labels/owner-names.ts';
import { isVip } from '../../map/street-life/street-names.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { korlPay } from './payments/korl-pay.ts';
import { paidFor } from './payments/settling.ts';

/** Everybody who is a VIP, in lower case, when that was asked for last, and the player's own pass. */
export const VIPS: { set: Set<string>; at: number; me: VipRecord | null } = {
  set: new Set(),
  at: 0,
  me: null,
};

/** What VIPs get, by the screen that makes it true. */
const perks: [screen: string, title: string, text: string][] = [
  ['earn', '🎁 Double daily reward', 'Every daily login reward ×2'],
  ['lakehouse', '🏡 A 3rd Korl Lakes lot', 'Normal players can own 2'],
  ['park', '👑 VIP Sky Lounge', 'An exclusive ride for your Zire Vivi'],
  ['season', '🏁 Season rewards', 'A second reward on every level'],
  ['vip', '✨ Gold name', 'Your name in gold with a crown on the maps'],
];

/** Asks who is a VIP, at most once a minute. */
export async function vipLoad() {
  if (Date.now() - VIPS.at < 60_000) return;
  VIPS.at = Date.now();
  const [names, me] = await Promise.all([
    rpc('empire_vip_list').catch(() => null),
    verified() ? rpc('empire_vip_me').catch(() => VIPS.me) : null,
  ]);
  if (names) VIPS.set = new Set(names.map((name) => name.toLowerCase()));
  VIPS.me = me;
  refreshScreen('vip');
}

/** The pass: what it gives, and another 30 days of it. */
export function vipPanel(body: HTMLElement) {
  void vipLoad();
  const { vip, until, korl } = VIPS.me ?? {};
  v3Head(body, '👑 Zera Rizo VIP', '$5 for 30 days · pay with $KORL, AVAX or any token');
  const box = v3Box(body, vip ? '👑 You are a VIP' : 'Become a VIP', 'awning');
  const text = vip && until ? `Until ${dayOf(until)}. Buy again to add 30 days.` : invitation;
  const list = el('div', 'cperks');
  for (const [screen, title, line] of perks) {
    if (!V3P[screen]) continue;
    const perk = el('span', vip ? 'on' : null);
    perk.append(el('b', null, title), line);
    list.append(perk);
  }
  box.append(el('p', null, text), el('b', 'cvip', `👑 ${handle() ?? '@you'}`), list);
  const buy = v3Btn(box, `${vip ? '➕ Add 30 days' : '👑 Get the Zera Rizo'} · $5`, (button) =>
    korlPay('vip', {}, button, '👑 Welcome to the Zera Rizo VIP!', 'Zera Rizo VIP · 30 days'),
  );
  buy.classList.remove('sm');
  if (!korl) return;
  const price = `With $KORL it is ${pts(korl)} $KORL (5% cheaper, 50% burned). AVAX and other tokens go to the KORLAN treasury.`;
  box.append(el('small', null, price));
}

/** Writes their names in gold and with a crown, on every map. */
export function install() {
  CG_IT.vip = {
    icon: '👑',
    title: 'Zera Rizo VIP',
    subtitle: 'A gold name and more for 30 days',
    words: 'vip pass gold',
    groups: { earn: 150 },
  };
  V3P.vip = vipPanel;
  isVip.wrap('VIPs', () => (name) => {
    if (!name) return false;
    void vipLoad();
    return VIPS.set.has(name.replace(/^👑 /, '').toLowerCase());
  });
  nameStyle.wrap('VIPs', (inner) => (owner) => {
    const style = inner(owner);
    return isVip(owner.handle) ? { ...style, before: '👑 ' } : style;
  });
  v3NameCol.wrap(
    'VIPs',
    (inner) =>
      (name, ...place) =>
        isVip(name) ? '#f5c542' : inner(name, ...place),
  );
  paidFor.after('VIPs', () => {
    VIPS.at = 0;
    return vipLoad();
  });
}

const invitation = 'Support KORLAN and get these perks for 30 days.';

function dayOf(time: string) {
  return new Date(time).toLocaleDateString('en-GB', { day: 'numeric', month: 'short', year: 'numeric' });
}
