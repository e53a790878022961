import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { LMK } from '../../land/landmarks/registry.ts';

/** Where players make things, with all that they have made. */
export function install() {
  Object.assign(CERR, REFUSALS);
  V3P.builder = whenOpened(() => import('./screen.ts'));
  CG_IT.builder = {
    icon: '🏗️',
    title: 'Builder Centre',
    subtitle: 'Draw, paint and design for free',
    words: 'art picture pixel drawing photo creations',
    groups: { build: 35, korl: 30 },
  };
  LMK.set('buildercentre', {
    label: 'BUILDER CENTRE',
    col: 'rgba(124,58,237,.95)',
    tab: 'builder',
    title: '🏗️ Builder Centre',
    sub: 'Make something of your own',
    text: 'Design houses and paint art for free. What you make is kept for you, and you can work on it any day.',
    btn: [{ icon: '🏗️', title: 'Open the Builder Centre', line: 'Draw, paint and design', target: 'builder' }],
  });
}

const REFUSALS = {
  need_file: 'Pick a picture first.',
  cr_name: 'Give it a name of 2 to 40 letters.',
  cr_about: 'Keep the description under 280 letters.',
  cr_data: 'This can not be saved like that. Change something and try again.',
  cr_full: 'You have 30 drafts, which is the limit. Delete one first.',
  on_chain: 'This is onchain already and can no longer change.',
  not_owner: 'You do not own that onchain (check your linked wallet).',
  cr_minted: 'This is onchain already. Link that wallet in Holder perks, and it is yours here, too.',
  cr_gone: 'That draft is not there any more.',
};
