import { petRules } from '../../../../records/leisure/pets.ts';
import { part } from '../../../core/parts.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { moreOnProfile } from '../../players/profile/more.ts';

const box = part(() => import('./profile-pets.ts'));

export function install() {
  V3P.pets = whenOpened(() => import('./pets-screen.ts'));
  CG_IT.pets = {
    icon: '🐾',
    title: 'Pets',
    subtitle: 'Adopt a walking buddy',
    words: 'dog cat animal rabbit parrot feed',
    groups: { food: 50 },
    picture: 'pictures/puppy.webp',
  };
  Object.assign(CERR, {
    max_pets: `You can have up to ${petRules.most} pets.`,
    no_pet: 'That pet lives with somebody else by now.',
    long_name: `Give it a name of up to ${petRules.longestName} characters.`,
  });
  moreOnProfile.after('pets', (body, handle) =>
    box.show(
      ({ showPetsOf }) => showPetsOf(body, handle),
      () => refreshScreen('profile'),
    ),
  );
}
