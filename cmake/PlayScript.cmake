# One script of the robot, from an empty data folder. Pictures of a failure lie in that folder.
file(REMOVE_RECURSE ${DATA})
file(MAKE_DIRECTORY ${DATA})
get_filename_component(name ${SCRIPT} NAME)
file(COPY ${SCRIPT} DESTINATION ${DATA})
execute_process(COMMAND ${PROGRAM} --offscreen --data ${DATA} --robot ${DATA}/${name} RESULT_VARIABLE result)
if(result)
  message(FATAL_ERROR "${name} ended with ${result}")
endif()
