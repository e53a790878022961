/** What a new city begins with, in this order. */
export * from './city.ts';
