import {ZelvoATVFocusPlaceholder} from '@/components/app/ZelvoATVFocusPlaceholder';
import {DeveloperModePopup} from '@/components/debug/DeveloperModePopup';
import {TopLevelPortal} from '@/components/portals/TopLevelPortal';
import {CustomLoginStepScreen} from '@/screens/login/steps/CustomLoginStepScreen';
import {TreeFrame} from './TreeFrame';
import type {TreeProps} from './TreeProps';

export const CustomStepTree = ({app: {login}, values: {customStep}, overlays}: TreeProps) => (
  <TreeFrame>
    <ZelvoATVFocusPlaceholder />
    <DeveloperModePopup />
    {customStep && (
      <CustomLoginStepScreen
        key={customStep.id}
        type={customStep.type}
        choices={customStep.choices}
        message={customStep.message}
        onNextStep={login.endCustomStep}
        onCancelStep={() => login.endCustomStep()}
      />
    )}
    {overlays.easAlert}
    <TopLevelPortal />
  </TreeFrame>
);
