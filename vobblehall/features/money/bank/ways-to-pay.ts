import type { CatalogItem, PlotTile } from '../../../../records/city.ts';
import { MORTGAGES, mortgage } from '../../../../records/money/bank.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { bringUpCard } from '../../../panel/scrolling/in-sight.ts';
import { staysHere } from '../../../panel/where-pressed.ts';
import { ask, askChoice } from '../../../shared/ask.ts';
import { oneOf } from '../../land/building-names.ts';
import { wordsFor } from '../../land/gains.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { saidBuilt } from '../../land/time-left.ts';
import { BANK } from './account.ts';

export async function build(plot: PlotTile, item: CatalogItem) {
  const { x, y } = plot;
  const site = { p_x: x, p_y: y, p_item: item.code };
  const way = await askWay(item, plot);
  const isHere = staysHere();
  if (way === 'all') {
    if (await zezoAct('empire_build', site, saidBuilt(item.name, item.cost))) celebrateHome(isHere());
  } else if (way === 'mortgage') {
    const said = ({ weekly }: { weekly: number }) => {
      void BANK.read();
      return `${saidBuilt(item.name, item.cost)} Your mortgage costs ${coins(weekly)} a week for ${MORTGAGES.weeks} weeks.`;
    };
    if (await zezoAct('empire_bank_mortgage', site, said)) celebrateHome(isHere());
  }
}

/** Opens the card of the new home, as the catalogue already offers other things. */
function celebrateHome(isHere: boolean) {
  confetti();
  if (isHere) bringUpCard();
}

async function askWay(item: CatalogItem, plot: PlotTile) {
  const { name, cost } = item;
  const { now, weekly, weeks } = mortgage(cost);
  const later = `The Zezo Bank pays the rest. Then ${weeks} weekly payments of ${coins(weekly)} (${MORTGAGES.rate}% interest in total).`;
  if (!whyNotPay(cost))
    return askChoice({ title: `Build ${oneOf(name)}?`, text: wordsFor(item, plot) }, [
      { value: 'all', title: `Pay ${coins(cost)} now`, text: 'It is all yours.' },
      { value: 'mortgage', title: `Pay ${coins(now)} now`, text: later },
    ]);
  const question = { title: `Build ${oneOf(name)} for ${coins(now)} now?`, text: later, yes: 'Build' };
  return (await ask(question)) && 'mortgage';
}
