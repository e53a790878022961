/** Whether this is a phone or tablet, with imprecise fingers and weaker graphics. */
export const TOUCH = globalThis.matchMedia?.('(pointer: coarse)').matches ?? false;

/** The maximum number of device pixels for each CSS pixel. */
export const DPRMAX = TOUCH ? 2 : 2.5;
