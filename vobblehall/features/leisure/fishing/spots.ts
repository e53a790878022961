import type { ArgumentsFor } from '../../../core/procedures.ts';

export type Water = ArgumentsFor<'empire_fish'>['p_spot'];

interface Spot {
  icon: string;
  name: string;
  line: string;
}

/** In the order of the panel. */
export const FSPOT: Record<Water, Spot> = {
  beach: { icon: '🏖️', name: 'Divo Beach', line: 'Sardines, mackerel, cod, sometimes salmon' },
  island: { icon: '🌴', name: 'Zare Vurez', line: 'Same fish, prettier view' },
  lake: { icon: '🏞️', name: 'Village lake', line: 'Quiet water, same luck' },
  deep: { icon: '🚤', name: 'Deep sea', line: 'Tuna, swordfish and lobster · needs a fishing boat' },
};
