-- Reports no longer start at full hours, as a new one starts when the player leaves.
alter table agent_hours rename to agent_reports;
alter table agent_reports rename column hour to at;
