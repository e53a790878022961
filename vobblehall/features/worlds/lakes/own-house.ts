import { costOfHouse, type HouseDesign } from '../../../../records/houses/house-design.ts';
import { COINS_PER_DOLLAR, coinPacks } from '../../../../records/wallet/payments.ts';
import { korlToBuild } from '../../../../records/worlds/lakes/build-price.ts';
import { lkLot } from '../../../../records/worlds/lakes/layout.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { collectableCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { inKorl } from '../../../panel/korl-price.ts';
import { V3P } from '../../../panel/screens.ts';
import { ask, askChoice } from '../../../shared/ask.ts';
import { pts } from '../../../shared/format.ts';
import { openBuilder } from '../../houses/builder/builder.ts';
import type { BuilderMode, WorkToPut } from '../../houses/builder/mode.ts';
import { spendable } from '../../land/new-land/first-shop.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { showPlotAlone } from '../../land/show-plot.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { canStartPayment } from '../../wallet/payments/one-at-a-time.ts';
import { canPayKorl } from '../../wallet/wallet-here.ts';
import { LK, lkData, lkLoad, middleOfLot } from './state.ts';

const CHANGES_GO =
  'You have placed this house here. What you change goes with it when you take it away or it is sold, but the coins stay paid for what you build here next.';

/** The price of a house on one of the player's lots, minus what was already paid there. */
export function costOn(lot: number, design: HouseDesign) {
  const { spent = 0, placed } = lkData(lot) ?? {};
  return Math.max(0, costOfHouse(design) - spent - (placed ?? 0));
}

/** Opens the builder on one of the player's lots. */
export function build(lot: number, work?: WorkToPut) {
  return openBuilder({ ...modeOf(lot), work });
}

function modeOf(id: number): BuilderMode {
  const spent = () => lkData(id)?.spent ?? 0;
  const placed = () => lkData(id)?.placed ?? 0;
  const [paymentKey, label] = [`lake house ${id}`, `Build on lot ${id}`];
  let isWarned = false;
  /** Asks for confirmation before a payment. Players who change a house that they have placed are also warned once. */
  async function agrees(title: string, isPaid: boolean) {
    const isPlaced = typeof lkData(id)?.placed === 'number';
    if (!isPaid && (!isPlaced || isWarned)) return true;
    const about = isPlaced ? { text: CHANGES_GO } : {};
    const isSure = await ask({ title, ...about, yes: 'Save', no: 'Keep drawing' });
    isWarned ||= isPlaced && isSure;
    return isSure;
  }
  return {
    title: `🔨 Build your house · lot ${id}`,
    place: `lot ${id}`,
    stored: () => lkData(id)?.design ?? {},
    renew: () => lkLoad(true),
    level: () => ZEZO.me?.level ?? Infinity,
    price(design) {
      const total = costOfHouse(design);
      const left = costOn(id, design);
      const usd = LK.d?.usd;
      const korl = usd ? ` or ${inKorl(korlToBuild(left, usd))}` : '';
      return {
        parts: [
          `Design ${coins(total)}`,
          `Paid ${coins(spent())}`,
          ...(placed() ? [`Placed for free ${coins(placed())}`] : []),
        ],
        result: left ? `To pay ${coins(left)}${korl}` : 'Nothing to pay',
        isDue: left > 0,
        hasKorl: Boolean(usd),
      };
    },
    closed: (isSaved) => isSaved && showHouse(id),
    saveText: '💾 Save',
    hasWorks: true,
    async save(design, original) {
      const left = costOn(id, design);
      const refusal = left && whyNotPay(left);
      if (refusal) {
        const { me } = ZEZO;
        // Suggests $KORL only if uncollected coins aren't enough, either.
        const isFarOff = refusal === 'no_coins' && me && left > me.balance + collectableCoins(me);
        if (isFarOff) toast(`You have ${coins(me.balance)}. Take something away, or pay with $KORL.`);
        else refuse(refusal);
        return false;
      }
      if (left && !(await canStartPayment(paymentKey, label))) return false;
      const title = left ? `Save your house and pay ${coins(left)}?` : 'Save your house?';
      if (!(await agrees(title, left > 0))) return false;
      const success = ({ paid, spent }: { paid: number; spent: number }) => {
        // Updated at once, as the player may leave before the next answer.
        Object.assign(lkData(id) ?? {}, { design, spent });
        return paid ? `🏡 Saved! ${coins(paid)} paid.` : '🏡 Saved!';
      };
      const answer = await zezoAct(
        'empire_hl_save',
        { p_id: id, p_design: design, p_seen: original },
        success,
      );
      if (!answer) return false;
      confetti();
      await lkLoad(true).catch(() => {});
      return true;
    },
    async payKorl(design, original) {
      if (!canPayKorl() || (await takesCoins(costOn(id, design)))) return false;
      if (!(await agrees('Save your house?', false))) return false;
      try {
        const { token } = await rpc('empire_hl_quote', { p_id: id, p_design: design, p_seen: original });
        const paid = await korlPay(
          'hbuild',
          { code: token },
          null,
          '🏡 Built with $KORL!',
          label,
          paymentKey,
        );
        return Boolean(paid);
      } catch (error) {
        refuse(error);
        return false;
      } finally {
        await lkLoad(true).catch(() => {});
      }
    },
  };
}

/** Asks whether to buy coins first, which may cost less $KORL. Returns true if the house isn't paid for now. */
async function takesCoins(left: number) {
  const { me } = ZEZO;
  const usd = LK.d?.usd;
  const missing = me ? left - spendable(me) : 0;
  const [dollars] = coinPacks.find(([price]) => price * COINS_PER_DOLLAR >= missing) ?? [];
  if (!V3P.coinshop || !usd || !dollars || missing <= 0) return false;
  const [house, pack] = [korlToBuild(left, usd), Math.ceil(dollars / usd)];
  if (pack >= house) return false;
  const got = `${pts(dollars * COINS_PER_DOLLAR)} city coins`;
  const choice = await askChoice({ title: 'Coins cost less' }, [
    { value: 'coins', title: `🪙 ${got}`, text: `About ${inKorl(pack)}. Then save your house.` },
    { value: 'house', title: 'Pay for this house alone', text: inKorl(house) },
  ]);
  if (choice === 'coins') await korlPay('coins', { code: String(dollars) }, null, `🪙 +${got}!`, got);
  return choice !== 'house';
}

function showHouse(id: number) {
  const lot = lkLot(id);
  if (!lot) return;
  const middle = middleOfLot(lot);
  showPlotAlone({ x: Math.floor(middle.x), y: Math.floor(middle.y) }, { zoom: 0.8, middle });
}
