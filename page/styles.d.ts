/** The builder has the page add them. */
declare module '*.css';
