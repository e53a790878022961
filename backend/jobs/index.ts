/** What the city does by itself. */
export {};
