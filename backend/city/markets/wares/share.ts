/** A partner's part of the rent of another player's business. */
import { need } from '../../../define.ts';
import { aboutPart } from '../../coins/agreements/parts.ts';
import { playerOf } from '../../coins/debts.ts';
import { whyNotAgree } from '../../coins/favours.ts';
import { inCoins } from '../../economy/amounts.ts';
import { inform } from '../../players/notices.ts';
import { itemOn } from '../../plots/buildings.ts';
import { handOverPart, partOf, rentOf, whyClosed, whyNotPartner } from '../partners.ts';
import type { Ware } from './ware.ts';

export const share: Ware = {
  async find(call, id) {
    const part = await partOf(call, id);
    const { business, pct, since } = part;
    need(since, 'part_gone');
    const rent = Math.round(await rentOf(call, business, pct));
    return {
      owner: await playerOf(call, part.player),
      item: {
        name: `${pct}% of a ${itemOn(business)?.name ?? 'business'}`,
        sub: `About ${inCoins(rent)} of rent a day`,
        spr: business.item,
      },
      // Its price counts as a favour to the seller, and its rent as one to the partner.
      worth: 0,
      async whyNot(buyer) {
        // Buyers of the business have already seen who its partners are.
        if (business.listing !== null) return 'partner_sale';
        if (!buyer) return whyClosed(call, business);
        // The owner can pay this price back at any time, which could be a hidden gift.
        const repayment = { player: buyer, gain: part.price };
        return (await whyNotPartner(call, buyer, part)) ?? whyNotAgree(call, repayment);
      },
      async handOver(giving, buyer, paid) {
        const waited = await handOverPart(giving, part, buyer, paid);
        const got = waited ? ` · you got the ${inCoins(waited)} of rent that waited there` : '';
        await inform(giving, [business.owner], {
          about: aboutPart(id),
          text: `🤝 ${buyer.handle} has ${pct}% of your ${itemOn(business)?.name} now${got}`,
          screen: 'partners',
        });
      },
    };
  },

  async of(call, { id }) {
    const parts = await call.all<{ id: number }>`select id from partners
      where player = ${id} and since is not null order by since, id`;
    return parts.map((part) => ({ id: part.id, thing: () => share.find(call, part.id) }));
  },
};
