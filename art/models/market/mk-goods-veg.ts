/*
 * Exports what pileOf returns for 'veg', computed once on load.
 */
import { pileOf } from './goods.ts';

export default pileOf('veg');
