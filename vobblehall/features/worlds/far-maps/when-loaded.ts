import type { XWorldsRecord } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { showFailure } from '../../../panel/kit.ts';
import { openScreen, refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { XM, xLoad } from '../../players/shop/korl-goods.ts';

/** Shows the latest data of the far maps. Before the first answer, shows a placeholder. */
export function showWhenLoaded(body: HTMLElement, show: (goods: XWorldsRecord) => void) {
  const reading = xLoad();
  if (XM.d) {
    reading.catch(() => {});
    return show(XM.d);
  }
  const place = el('div', 'cwait');
  body.append(place);
  const rebuild = () => refreshScreen(openScreen());
  reading.then(
    () => place.isConnected && rebuild(),
    () => {
      if (!place.isConnected) return;
      place.remove();
      showFailure(body, 'Could not load. Try again in a moment.', rebuild);
    },
  );
}
