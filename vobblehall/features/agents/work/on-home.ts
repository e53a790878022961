/** What Home tells of agents at work. */
export { install, showReport } from './report.ts';
export { suggestCollector } from './suggestion.ts';
