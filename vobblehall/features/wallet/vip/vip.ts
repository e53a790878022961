import { vipRules } from '../../../../records/wallet/payments.ts';
import { invalidateAnswers } from '../../../core/answer-cache.ts';
import { closeOverlaysFirst } from '../../../core/notices.ts';
import { nameStyle, v3NameCol } from '../../../map/labels/owner-names.ts';
import { isVip } from '../../../map/street-life/street-names.ts';
import { solutions } from '../../../map/sync/refusing.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { paidFor } from '../payments/paid-for.ts';
import { VIPS, vipLoad } from './vips.ts';

export function install() {
  CG_IT.vip = {
    icon: '👑',
    title: 'Zera Rizo VIP',
    subtitle: `${vipRules.reward}× daily reward, extra lot, gold name`,
    words: 'vip pass gold',
    groups: { earn: 150 },
    picture: 'bullpalace',
  };
  V3P.vip = whenOpened(() => import('./vip-screen.ts'));
  const toPass = { text: 'Become a VIP', press: () => showScreen('vip') };
  solutions.vip_only = () => ({ action: closeOverlaysFirst(toPass) });
  isVip.fill('VIPs', (name) => {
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
      (name, ...args) =>
        isVip(name) ? '#f5c542' : inner(name, ...args),
  );
  const readAgain = () => {
    VIPS.at = 0;
    return vipLoad();
  };
  paidFor.after('VIPs', readAgain);
  invalidateAnswers.after('VIPs', readAgain);
}
