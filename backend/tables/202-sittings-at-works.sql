-- The editing session that saved the work last. It has the latest version, even if it never received the response.
alter table creations add column sitting text;
