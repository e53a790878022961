/** The shortest password, in characters. */
export const MIN_PASSWORD_LENGTH = 8;
