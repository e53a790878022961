import { verified } from '../../../core/player.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { openScreen } from '../../../panel/screens.ts';
import { askToJoin } from '../../land/join.ts';
import { CRW } from '../state.ts';
import { bcOpen } from './window.ts';

export function install() {
  zezoPanel.wrap('Builder Centre', (inner) => () => {
    if (openScreen() !== CRW.auto) CRW.auto = '';
    inner();
  });
}

/** The way into the Builder Centre, which opens by itself once a visit. */
export function screen(body: HTMLElement) {
  v3Head(body, '🏗️ Builder Centre', 'Draw, paint and design for free');
  if (!verified()) return askToJoin(body, 'What you make is kept for you. Sign in to begin.');
  v3Btn(body, 'Open the Builder Centre', () => bcOpen());
  if (CRW.auto === 'builder') return;
  CRW.auto = 'builder';
  bcOpen();
}
