/*
 * Adds the Village and its farm to the registries that the rest of the city reads: error texts,
 * menu entries, screens and the card of this world. The screens and the card are given as
 * callbacks with a dynamic import, so installing doesn't load them. The menu entries and the
 * screens share the keys `village` and `farm`.
 */
import { truckRules } from '../../../../../records/worlds/village/farm.ts';
import { MAX_HOMES } from '../../../../../records/worlds/village/layout.ts';
import { v5World } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { CERR } from '../../../../map/sync/action-errors.ts';
import { entryActions } from '../../../../panel/menu/menu.ts';
import { CG_IT } from '../../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../../panel/screens.ts';
import { whenOpened } from '../../../../panel/when-opened.ts';
import { worldCards } from '../../../land/world-cards.ts';
import { VILLAGE } from '../state.ts';

/**
 * Must be called after this module has been evaluated, because `REFUSALS` and `ENTRIES` are
 * constants declared further down.
 */
export function install() {
  Object.assign(CERR, REFUSALS);
  Object.assign(CG_IT, ENTRIES);
  // Travels only from another world. In the Village itself, it changes nothing and returns false.
  entryActions.village = () => {
    if (ZEZO.world === VILLAGE) return false;
    v5World(VILLAGE);
    return true;
  };
  V3P.village = whenOpened(() => import('./village-screen.ts'));
  V3P.farm = whenOpened(() => import('../farm/farm-screen.ts'));
  worldCards.set(
    VILLAGE,
    whenOpened(() => import('./home-card.ts')),
  );
}

/**
 * Texts by error code. They are copied into a shared object, so a code that is already there would
 * be replaced. The limits come from the records, to keep the texts in step with the rules.
 */
const REFUSALS = {
  bed_busy: 'Something is already growing there.',
  need_seeds: 'You need seeds for that: see the $KORL gear shop.',
  need_fertilizer: 'No fertilizer left: see the $KORL gear shop.',
  nothing_ripe: 'Nothing is ripe yet.',
  already_ready: 'That bed is already ripe.',
  bad_home: 'There is no such home in the Village.',
  max_village_homes: `You already own ${MAX_HOMES} homes in the Village.`,
  need_vhome: 'You need a Village home for the farm.',
  farm_full: 'You have the maximum of this one.',
  not_ready: 'Not ready yet. Wait a little.',
  truck_gone: 'That truck has left already.',
  farm_busy: 'Still busy. Collect first.',
  order_cap: `You delivered ${truckRules.aDay} orders today, the daily maximum. New trucks tomorrow.`,
  need_level: 'Your empire level is too low for this one yet.',
};

const ENTRIES: typeof CG_IT = {
  village: {
    icon: '🌾',
    title: 'The Village',
    subtitle: 'Homes with big gardens',
    words: 'farm garden vegetables',
    groups: { travel: 50 },
    picture: 'pictures/card-village.webp',
  },
  farm: {
    icon: '🐔',
    title: 'Farm',
    subtitle: 'Animals, machines and trucks',
    words: 'hen cow honey egg milk truck order',
    groups: { food: 110 },
    picture: 'pictures/barn.webp',
  },
};
