select * from car_models
