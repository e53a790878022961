-- For finding pending payments for something that is closed.
create index on payments (listing) where outcome is null;
