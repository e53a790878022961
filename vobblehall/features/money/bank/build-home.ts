import type { CatalogItem, PlotTile } from '../../../../records/city.ts';
import { MORTGAGES, mortgage } from '../../../../records/money/bank.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { scrollToCard } from '../../../panel/scrolling/scroll-into-view.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { ask } from '../../../shared/ask.ts';
import { oneOf } from '../../land/building-names.ts';
import { descriptionFor } from '../../land/gains.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { builtMessage } from '../../land/time-left.ts';
import { BANK } from './account.ts';

export async function build(plot: PlotTile, item: CatalogItem) {
  const { x, y } = plot;
  const site = { p_x: x, p_y: y, p_item: item.code };
  const method = await askPayment(item, plot);
  const isHere = placeChecker();
  if (method === 'all') {
    if (await zezoAct('empire_build', site, builtMessage(item.name, item.cost))) celebrateHome(isHere());
  } else if (method === 'mortgage') {
    const onSuccess = ({ weekly }: { weekly: number }) => {
      void BANK.read();
      return `${builtMessage(item.name, item.cost)} Your mortgage costs ${coins(weekly)} a week for ${MORTGAGES.weeks} weeks.`;
    };
    if (await zezoAct('empire_bank_mortgage', site, onSuccess)) celebrateHome(isHere());
  }
}

/** Opens the card of the new home, as the catalogue already offers other things. */
function celebrateHome(isHere: boolean) {
  confetti();
  if (isHere) scrollToCard();
}

/** Asks whether to pay the full price now. If not, asks whether to take a mortgage. */
async function askPayment(item: CatalogItem, plot: PlotTile) {
  const { name, cost } = item;
  const { now, weekly, weeks } = mortgage(cost);
  const atOnce = {
    title: `Build ${oneOf(name)} for ${coins(cost)} and pay it all now?`,
    text: `${descriptionFor(item, plot)}\nPress Cancel to use a mortgage instead.`,
    yes: 'Build',
  };
  if (!whyNotPay(cost) && (await ask(atOnce))) return 'all';
  const inParts = {
    title: 'Mortgage from the Korl Zezo Bank:',
    text: `Pay now: ${coins(now)}\nThen ${weeks} weekly payments of ${coins(weekly)} (${MORTGAGES.rate}% interest in total).\nBuild the ${name}?`,
    yes: 'Build',
  };
  return (await ask(inParts)) && 'mortgage';
}
