/** The build adds imported styles to the page. */
declare module '*.css';
