/** What the city does when something happens on the chain. */
export { payment } from './payments/credit.ts';
