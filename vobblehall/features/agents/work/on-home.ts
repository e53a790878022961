/** Home's part about working agents, which is loaded on demand. */
export { install, showReport } from './report.ts';
export { suggestCollector } from './suggestion.ts';
