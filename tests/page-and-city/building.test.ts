import { isGround, NOT_FOR_SALE } from '../../records/buildings.ts';
import { bigSquare, isBig, whyNotBuildBig } from '../../vobblehall/features/building/big-buildings.ts';
import { whyNotBuild } from '../../vobblehall/features/building/building-offer.ts';
import { isOrdinary } from '../../vobblehall/features/building/catalogue.ts';
import { whyNotRepair } from '../../vobblehall/features/land/boxes/damage-on-card.ts';
import { isInsurable } from '../../vobblehall/features/land/boxes/insurance-on-card.ts';
import { isFixed, itemOf, v3HoldLock } from '../../vobblehall/features/land/building-rules.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { nextUpgrade } from '../../vobblehall/features/land/next-upgrade.ts';
import { mayMove } from '../../vobblehall/features/land/plot-actions.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import { compare } from './compare.ts';
import { at } from './state.ts';

compare({
  empire_build({ plot, me, one, is }) {
    // Half of the time, an item around the player's level.
    const near = ZEZO.items.filter(({ lvl }) => lvl === me.level || lvl === me.level + 1);
    const item = one(near.length && is(0.5) ? near : ZEZO.items);
    return !plot.item && [!isOrdinary(item) || whyNotBuild(item, me), { ...at(plot), p_item: item.code }];
  },

  empire_build_big({ plot, me, one }) {
    const item = one(ZEZO.items.filter(({ size, lvl }) => size > 1 && lvl < NOT_FOR_SALE));
    const corner = bigSquare(plot.x, plot.y, item.size, plot.handle, item);
    const closed = !isBig(item) || whyNotBuildBig(item, me, corner);
    return !plot.item && [closed, { ...at(corner ?? plot), p_item: item.code }];
  },

  empire_upgrade({ plot }) {
    const next = nextUpgrade(plot);
    // Upgrades of locked buildings aren't offered, as these pay no rent.
    const isOffered = plot.item && !v3HoldLock(itemOf(plot.item));
    return isOffered && [!next || whyNotPay(next.cost, false, plot), at(plot)];
  },

  empire_sell_building: ({ plot }) => plot.item && [isFixed(plot), at(plot)],

  // Roads look the same in every rotation.
  empire_rotate: ({ plot }) =>
    plot.item && !isGround(plot.item) && [isFixed(plot), { ...at(plot), p_rot: 1 }],

  empire_move({ plot, own, one }) {
    const target = one(own);
    if (!plot.item || target.item) return;
    const move = { ...at(plot), p_tx: target.x, p_ty: target.y };
    // Players only learn about valid places when they tap one, as the button belongs to the building.
    const refusals = [
      'no_road',
      'wrong_zone',
      'industry_zone',
      'house_zone',
      'listed',
      'move_blocked',
      'house_blocked',
    ];
    return [isFixed(plot) || !mayMove(plot), move, ...refusals];
  },

  empire_repair: ({ plot }) => plot.damaged_at && [whyNotRepair(plot), at(plot)],

  async empire_insure({ plot, me, player }) {
    // Newcomers first collect rent.
    if (!plot.item || !me.earned) return;
    const isOffered = isInsurable(plot) && !plot.damaged_at;
    const { price } = isOffered ? await player.empire_insurance_of(at(plot)) : { price: 0 };
    return [!isOffered || whyNotPay(price), { ...at(plot), p_weeks: 1 }];
  },
});
